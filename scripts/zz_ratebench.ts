/*
 * Measures how long it takes to calculate planning rates for 100 workers over 200 shifts, against
 * resources that hold agreements for 5000 workers. All input is built once from fixtures, then the
 * same calculation runs in three timed rounds, each of which prints its successes and
 * milliseconds.
 */
import { buildClientAgreement, buildMarginFormula, buildResources, buildSalaryHouse, buildShift, buildWorkerAgreement, christmas, evening, formulaLine, night, saturday, worker } from '@/domain/rates/fixtures'
import { calculatePlanningRatesForWorker } from '@/domain/rates/rateCalls'
const N=5000
/**
 * Stays within 01 to 28, so that each date exists: i = 28 gives 01 again.
 */
const day=(i:number)=>String(i%28+1).padStart(2,'0')
const filter=(role:number)=>({q:[{key:'role_id',type:'ModelId' as const,operator:'IN' as const,values:[role]}]})
const resources = buildResources({
  salaryHouses:[9,8,2].map((role,i)=>buildSalaryHouse([evening,night,saturday],{id:i+1,shift_filter:filter(role),holiday_surcharges:[christmas], sort_order:i})),
  workerRateAgreements:Array.from({length:N},(_,i)=>buildWorkerAgreement({type:'Fixed',fixed_rate:15+i%10},{id:i+1,worker_id:i+1})),
  clientRateAgreements:Array.from({length:300},(_,i)=>buildClientAgreement({type:'Fixed',fixed_rate:25+i%10},{id:i+1,client_id:i%100+1})),
  marginFormulas:[9,8,2].map((role,i)=>buildMarginFormula(i<2?'WorkerRate':'ClientRate',[formulaLine('SalaryBase'),formulaLine('MediationPercentage',10)],{id:i+1,shift_filter:filter(role),sort_order:i})),
})
/**
 * Even shifts end at 23:30 the same day; odd ones run past midnight, so i = 1 goes from the 2nd at
 * 18:00 to the 3rd at 02:00.
 */
const shifts=Array.from({length:200},(_,i)=>buildShift({id:i+1,date:`2026-03-${day(i)}`,starts_at:`2026-03-${day(i)} 18:00:00`,ends_at:`2026-03-${day(i)} 23:30:00`, ...(i%2?{ends_at:`2026-03-${String(i%28+2).padStart(2,'0')} 02:00:00`}:{})}))
for (let k=0;k<3;k++){
const t=performance.now()
let ok=0
// Results that didn't succeed are printed only until the first success of the round.
for(let w=1;w<=100;w++){ const r=calculatePlanningRatesForWorker({shifts,worker:{...worker,id:w},resources,defaultWorkerVatRate:'High'}); for(const e of Object.values(r)) if(e.state==='Success')ok++; else if(!ok) console.log(e)}
console.log(ok, Math.round(performance.now()-t),'ms')}
