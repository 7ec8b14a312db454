/*
 * Defines which icon names the compiler accepts, and the smaller list of them that exists at run
 * time. Only iconNames is a value: its literal types feed IconName, and iconEnum registers the
 * same array as an enum, so a name added there also becomes a choice. The other groups are types
 * alone and add nothing to the bundle, as does the type-only import of extraIcons. Outlined names
 * are listed bare and get their suffix in IconName: 'bell' becomes 'bell-outline', which
 * chooseIcon turns back into 'bell' of the regular set. The last two names are shown as images by
 * IconGlyph.
 */
import type { extraIcons } from './extraIcons'

/** The icons that a tenant picks from, by their older names; stored records hold these names. */
// biome-ignore format: one name a line would make this file very long
export const iconNames = [
  'abacus', 'acorn', 'ad', 'address-book', 'address-card', 'adjust', 'air-freshener', 'alarm-clock',
  'alarm-exclamation', 'alarm-plus', 'alarm-snooze', 'album', 'alicorn', 'alien', 'alien-monster',
  'align-center', 'align-justify', 'align-left', 'align-right', 'align-slash', 'allergies', 'ambulance',
  'american-sign-language-interpreting', 'amp-guitar', 'analytics', 'anchor', 'angle-double-down',
  'angle-double-left', 'angle-double-right', 'angle-double-up', 'angle-down', 'angle-left', 'angle-right',
  'angle-up', 'angry', 'ankh', 'apple-alt', 'apple-crate', 'archive', 'archway', 'arrow-alt-circle-down',
  'arrow-alt-circle-left', 'arrow-alt-circle-right', 'arrow-alt-circle-up', 'arrow-alt-down',
  'arrow-alt-from-bottom', 'arrow-alt-from-left', 'arrow-alt-from-right', 'arrow-alt-from-top',
  'arrow-alt-left', 'arrow-alt-right', 'arrow-alt-square-down', 'arrow-alt-square-left',
  'arrow-alt-square-right', 'arrow-alt-square-up', 'arrow-alt-to-bottom', 'arrow-alt-to-left',
  'arrow-alt-to-right', 'arrow-alt-to-top', 'arrow-alt-up', 'arrow-circle-down', 'arrow-circle-left',
  'arrow-circle-right', 'arrow-circle-up', 'arrow-down', 'arrow-from-bottom', 'arrow-from-left',
  'arrow-from-right', 'arrow-from-top', 'arrow-left', 'arrow-right', 'arrow-square-down',
  'arrow-square-left', 'arrow-square-right', 'arrow-square-up', 'arrow-to-bottom', 'arrow-to-left',
  'arrow-to-right', 'arrow-to-top', 'arrow-trend-down', 'arrow-trend-up', 'arrow-up', 'arrows', 'arrows-alt',
  'arrows-alt-h', 'arrows-alt-v', 'arrows-h', 'arrows-v', 'assistive-listening-systems', 'asterisk', 'at',
  'atlas', 'atom', 'atom-alt', 'audio-description', 'award', 'axe', 'axe-battle', 'baby', 'backpack',
  'backspace', 'backward', 'bacon', 'bacteria', 'bacterium', 'badge', 'badge-check', 'badge-dollar',
  'badge-percent', 'badge-sheriff', 'badger-honey', 'bahai', 'balance-scale', 'balance-scale-left',
  'balance-scale-right', 'ball-pile', 'ballot', 'ballot-check', 'ban', 'band-aid', 'banjo', 'barcode',
  'barcode-alt', 'barcode-read', 'barcode-scan', 'bars', 'baseball-ball', 'baseball-bat',
  'baseball-bat-ball', 'basketball-ball', 'basketball-hoop', 'bat', 'bath', 'battery-bolt', 'battery-empty',
  'battery-full', 'battery-half', 'battery-quarter', 'battery-slash', 'battery-three-quarters', 'bed',
  'bed-alt', 'bed-bunk', 'bed-empty', 'beer', 'bell', 'bell-exclamation', 'bell-on', 'bell-plus',
  'bell-school', 'bell-school-slash', 'bell-slash', 'bells', 'betamax', 'bezier-curve', 'bible', 'bicycle',
  'biking', 'biking-mountain', 'binoculars', 'biohazard', 'birthday-cake', 'blanket', 'blender',
  'blender-phone', 'blind', 'blinds', 'blinds-open', 'blinds-raised', 'blog', 'bold', 'bolt', 'bomb', 'bone',
  'bone-break', 'bong', 'book', 'book-alt', 'book-dead', 'book-heart', 'book-medical', 'book-open',
  'book-reader', 'bookmark', 'books', 'books-medical', 'boombox', 'booth-curtain', 'border-all',
  'border-bottom', 'border-center-h', 'border-center-v', 'border-inner', 'border-left', 'border-none',
  'border-outer', 'border-right', 'border-style', 'border-style-alt', 'border-top', 'bottle-water',
  'bow-arrow', 'bowl-food', 'bowl-rice', 'bowling-ball', 'bowling-pins', 'box', 'box-alt', 'box-ballot',
  'box-check', 'box-fragile', 'box-full', 'box-heart', 'box-open', 'box-tissue', 'box-up', 'box-usd',
  'boxes', 'boxes-alt', 'boxes-packing', 'boxing-glove', 'brackets', 'brackets-curly', 'braille', 'brain',
  'bread-loaf', 'bread-slice', 'bridge', 'briefcase', 'briefcase-medical', 'bring-forward', 'bring-front',
  'broadcast-tower', 'broom', 'browser', 'browsers', 'brush', 'bucket', 'bug', 'building', 'building-flag',
  'building-shield', 'building-user', 'bullhorn', 'bullseye', 'bullseye-arrow', 'bullseye-pointer',
  'burger-soda', 'burn', 'burrito', 'bus', 'bus-alt', 'bus-school', 'business-time', 'cabinet-filing',
  'cactus', 'calculator', 'calculator-alt', 'calendar', 'calendar-alt', 'calendar-check', 'calendar-day',
  'calendar-edit', 'calendar-exclamation', 'calendar-minus', 'calendar-plus', 'calendar-star',
  'calendar-times', 'calendar-week', 'camcorder', 'camera', 'camera-alt', 'camera-home', 'camera-movie',
  'camera-polaroid', 'camera-retro', 'campground', 'candle-holder', 'candy-cane', 'candy-corn', 'cannabis',
  'capsules', 'car', 'car-alt', 'car-battery', 'car-building', 'car-bump', 'car-bus', 'car-crash',
  'car-garage', 'car-mechanic', 'car-side', 'car-tilt', 'car-wash', 'caravan', 'caravan-alt',
  'caret-circle-down', 'caret-circle-left', 'caret-circle-right', 'caret-circle-up', 'caret-down',
  'caret-left', 'caret-right', 'caret-square-down', 'caret-square-left', 'caret-square-right',
  'caret-square-up', 'caret-up', 'carriage-baby', 'carrot', 'cars', 'cart-arrow-down', 'cart-minus',
  'cart-plus', 'cash-register', 'cassette-tape', 'cat', 'cat-space', 'cauldron', 'cctv', 'certificate',
  'chain', 'chair', 'chair-office', 'chalkboard', 'chalkboard-teacher', 'charging-station', 'chart-area',
  'chart-bar', 'chart-line', 'chart-line-down', 'chart-network', 'chart-pie', 'chart-pie-alt',
  'chart-scatter', 'check', 'check-circle', 'check-double', 'check-square', 'cheese', 'cheese-swiss',
  'cheeseburger', 'chess', 'chess-bishop', 'chess-bishop-alt', 'chess-board', 'chess-clock',
  'chess-clock-alt', 'chess-king', 'chess-king-alt', 'chess-knight', 'chess-knight-alt', 'chess-pawn',
  'chess-pawn-alt', 'chess-queen', 'chess-queen-alt', 'chess-rook', 'chess-rook-alt', 'chevron-circle-down',
  'chevron-circle-left', 'chevron-circle-right', 'chevron-circle-up', 'chevron-double-down',
  'chevron-double-left', 'chevron-double-right', 'chevron-double-up', 'chevron-down', 'chevron-left',
  'chevron-right', 'chevron-square-down', 'chevron-square-left', 'chevron-square-right', 'chevron-square-up',
  'chevron-up', 'child', 'child-reaching', 'children', 'church', 'circle', 'circle-notch', 'city',
  'claw-marks', 'clinic-medical', 'clipboard', 'clipboard-check', 'clipboard-list', 'clipboard-list-check',
  'clipboard-prescription', 'clipboard-question', 'clipboard-user', 'clock', 'clone', 'closed-captioning',
  'cloud', 'cloud-download', 'cloud-download-alt', 'cloud-drizzle', 'cloud-hail', 'cloud-hail-mixed',
  'cloud-meatball', 'cloud-moon', 'cloud-moon-rain', 'cloud-rain', 'cloud-rainbow', 'cloud-showers',
  'cloud-showers-heavy', 'cloud-sleet', 'cloud-snow', 'cloud-sun', 'cloud-sun-rain', 'cloud-upload',
  'cloud-upload-alt', 'clouds', 'clouds-moon', 'clouds-sun', 'club', 'cocktail', 'code', 'code-branch',
  'code-commit', 'code-merge', 'coffee', 'coffee-pot', 'coffee-togo', 'coffin', 'coffin-cross', 'cog',
  'cogs', 'coin', 'coins', 'columns', 'comet', 'command', 'comment', 'comment-alt', 'comment-alt-check',
  'comment-alt-dollar', 'comment-alt-dots', 'comment-alt-edit', 'comment-alt-exclamation',
  'comment-alt-lines', 'comment-alt-medical', 'comment-alt-minus', 'comment-alt-plus', 'comment-alt-slash',
  'comment-alt-smile', 'comment-alt-times', 'comment-check', 'comment-dollar', 'comment-dots',
  'comment-edit', 'comment-exclamation', 'comment-lines', 'comment-medical', 'comment-minus', 'comment-plus',
  'comment-slash', 'comment-smile', 'comment-times', 'comments', 'comments-alt', 'comments-alt-dollar',
  'comments-dollar', 'compact-disc', 'compass', 'compass-slash', 'compress', 'compress-alt',
  'compress-arrows-alt', 'compress-wide', 'computer', 'concierge-bell', 'construction', 'container-storage',
  'conveyor-belt', 'conveyor-belt-alt', 'cookie', 'cookie-bite', 'copy', 'copyright', 'corn', 'couch', 'cow',
  'cowbell', 'cowbell-more', 'credit-card', 'credit-card-blank', 'credit-card-front', 'cricket', 'croissant',
  'crop', 'crop-alt', 'cross', 'crosshairs', 'crow', 'crown', 'crutch', 'cube', 'cubes', 'curling', 'cut',
  'dagger', 'database', 'deaf', 'debug', 'democrat', 'desktop', 'dewpoint', 'dharmachakra', 'diagnoses',
  'diamond', 'dice', 'dice-d10', 'dice-d12', 'dice-d20', 'dice-d4', 'dice-d6', 'dice-d8', 'dice-five',
  'dice-four', 'dice-one', 'dice-six', 'dice-three', 'dice-two', 'digging', 'digital-tachograph', 'diploma',
  'directions', 'disc-drive', 'disease', 'display', 'divide', 'dizzy', 'dna', 'do-not-enter', 'dog',
  'dog-leashed', 'dollar-circle', 'dollar-sign', 'dollar-square', 'dolly', 'dolly-flatbed', 'donate',
  'door-closed', 'door-open', 'dot-circle', 'dove', 'download', 'drafting-compass', 'dragon', 'draw-polygon',
  'drone', 'drone-alt', 'drum', 'drum-steelpan', 'drumstick', 'drumstick-bite', 'dryer', 'dryer-alt', 'duck',
  'dumbbell', 'dumpster', 'dumpster-fire', 'dungeon', 'ear', 'ear-muffs', 'eclipse', 'eclipse-alt', 'edit',
  'egg', 'egg-fried', 'eject', 'elephant', 'elevator', 'ellipsis-h', 'ellipsis-h-alt', 'ellipsis-v',
  'ellipsis-v-alt', 'empty-set', 'engine-warning', 'envelope', 'envelope-circle-check', 'envelope-open',
  'envelope-open-dollar', 'envelope-open-text', 'envelope-square', 'equals', 'eraser', 'ethernet',
  'euro-sign', 'exchange', 'exchange-alt', 'exclamation', 'exclamation-circle', 'exclamation-square',
  'exclamation-triangle', 'expand', 'expand-alt', 'expand-arrows', 'expand-arrows-alt', 'expand-wide',
  'external-link', 'external-link-alt', 'external-link-square', 'external-link-square-alt', 'eye',
  'eye-dropper', 'eye-evil', 'eye-slash', 'fan', 'fan-table', 'farm', 'fast-backward', 'fast-forward',
  'faucet', 'faucet-drip', 'fax', 'feather', 'feather-alt', 'female', 'ferry', 'field-hockey', 'fighter-jet',
  'file', 'file-alt', 'file-archive', 'file-audio', 'file-certificate', 'file-chart-line', 'file-chart-pie',
  'file-check', 'file-code', 'file-contract', 'file-csv', 'file-download', 'file-edit', 'file-excel',
  'file-exclamation', 'file-export', 'file-heart', 'file-image', 'file-import', 'file-invoice',
  'file-invoice-dollar', 'file-medical', 'file-medical-alt', 'file-minus', 'file-music', 'file-pdf',
  'file-plus', 'file-powerpoint', 'file-prescription', 'file-search', 'file-signature', 'file-spreadsheet',
  'file-times', 'file-upload', 'file-user', 'file-video', 'file-word', 'files-medical', 'fill', 'fill-drip',
  'film', 'film-alt', 'film-canister', 'filter', 'fingerprint', 'fire', 'fire-alt', 'fire-burner',
  'fire-extinguisher', 'fire-smoke', 'fireplace', 'first-aid', 'fish', 'fish-cooked', 'fist-raised', 'flag',
  'flag-alt', 'flag-checkered', 'flag-usa', 'flame', 'flashlight', 'flask', 'flask-poison', 'flask-potion',
  'flower', 'flower-daffodil', 'flower-tulip', 'flushed', 'flute', 'flux-capacitor', 'fog', 'folder',
  'folder-download', 'folder-minus', 'folder-open', 'folder-plus', 'folder-search', 'folder-times',
  'folder-tree', 'folder-upload', 'folder-user', 'folders', 'fondue-pot', 'font', 'football-ball',
  'football-helmet', 'forklift', 'form', 'forward', 'fragile', 'french-fries', 'frog', 'frosty-head',
  'frown', 'frown-open', 'function', 'funnel-dollar', 'futbol', 'galaxy', 'game-board', 'game-board-alt',
  'game-console-handheld', 'gamepad', 'gamepad-alt', 'garage', 'garage-car', 'garage-open', 'gas-pump',
  'gas-pump-slash', 'gavel', 'gem', 'genderless', 'ghost', 'gift', 'gift-card', 'gifts', 'gingerbread-man',
  'glass', 'glass-champagne', 'glass-cheers', 'glass-citrus', 'glass-martini', 'glass-martini-alt',
  'glass-whiskey', 'glass-whiskey-rocks', 'glasses', 'globe', 'globe-africa', 'globe-americas', 'globe-asia',
  'globe-europe', 'globe-snow', 'globe-stand', 'golf-ball', 'golf-club', 'gopuram', 'graduation-cap',
  'gramophone', 'grate', 'greater-than', 'greater-than-equal', 'grimace', 'grin', 'grin-alt', 'grin-beam',
  'grin-beam-sweat', 'grin-hearts', 'grin-squint', 'grin-squint-tears', 'grin-stars', 'grin-tears',
  'grin-tongue', 'grin-tongue-squint', 'grin-tongue-wink', 'grin-wink', 'grip-horizontal', 'grip-lines',
  'grip-lines-vertical', 'grip-vertical', 'guitar', 'guitar-electric', 'guitars', 'h-square', 'h1', 'h2',
  'h3', 'h4', 'hamburger', 'hammer', 'hammer-war', 'hamsa', 'hand-heart', 'hand-holding', 'hand-holding-box',
  'hand-holding-hand', 'hand-holding-heart', 'hand-holding-magic', 'hand-holding-medical',
  'hand-holding-seedling', 'hand-holding-usd', 'hand-holding-water', 'hand-lizard', 'hand-middle-finger',
  'hand-paper', 'hand-peace', 'hand-point-down', 'hand-point-left', 'hand-point-right', 'hand-point-up',
  'hand-pointer', 'hand-receiving', 'hand-rock', 'hand-scissors', 'hand-sparkles', 'hand-spock', 'handcuffs',
  'hands-clapping', 'hands-heart', 'hands-helping', 'hands-holding', 'hands-holding-child', 'hands-wash',
  'handshake', 'handshake-alt', 'handshake-alt-slash', 'handshake-slash', 'hanukiah', 'hard-hat', 'hashtag',
  'hat-chef', 'hat-cowboy', 'hat-cowboy-side', 'hat-santa', 'hat-witch', 'hat-wizard', 'hdd', 'head-side',
  'head-side-brain', 'head-side-cough', 'head-side-cough-slash', 'head-side-headphones', 'head-side-mask',
  'head-side-medical', 'head-side-virus', 'head-vr', 'heading', 'headphones', 'headphones-alt', 'headset',
  'heart', 'heart-broken', 'heart-circle', 'heart-rate', 'heart-square', 'heartbeat', 'heat', 'helicopter',
  'helmet-battle', 'hexagon', 'highlighter', 'hiking', 'hippo', 'history', 'hockey-puck', 'hockey-sticks',
  'holly-berry', 'home', 'home-alt', 'home-heart', 'home-lg', 'home-lg-alt', 'home-user', 'hood-cloak',
  'horse', 'horse-head', 'horse-saddle', 'horseshoe', 'hospital', 'hospital-alt', 'hospital-symbol',
  'hospital-user', 'hot-tub', 'hotdog', 'hotel', 'hourglass', 'hourglass-end', 'hourglass-half',
  'hourglass-start', 'house-damage', 'house-day', 'house-flood', 'house-leave', 'house-lock',
  'house-medical', 'house-night', 'house-return', 'house-signal', 'hryvnia', 'humidity', 'hurricane',
  'i-cursor', 'ice-cream', 'icicles', 'icons', 'icons-alt', 'id-badge', 'id-card', 'id-card-alt', 'igloo',
  'image', 'image-polaroid', 'images', 'inbox', 'inbox-in', 'inbox-out', 'indent', 'industry',
  'industry-alt', 'infinity', 'info', 'info-circle', 'info-square', 'inhaler', 'integral', 'intersection',
  'inventory', 'island-tropical', 'italic', 'jack-o-lantern', 'jar', 'jedi', 'joint', 'journal-whills',
  'joystick', 'jug', 'jug-detergent', 'kaaba', 'kerning', 'key', 'key-skeleton', 'keyboard', 'keynote',
  'khanda', 'kiss', 'kiss-beam', 'kiss-wink-heart', 'kitchen-set', 'kite', 'kiwi-bird', 'knife-kitchen',
  'lambda', 'lamp', 'lamp-desk', 'lamp-floor', 'landmark', 'landmark-alt', 'language', 'laptop',
  'laptop-code', 'laptop-file', 'laptop-house', 'laptop-medical', 'lasso', 'laugh', 'laugh-beam',
  'laugh-squint', 'laugh-wink', 'layer-group', 'layer-minus', 'layer-plus', 'leaf', 'leaf-maple', 'leaf-oak',
  'lemon', 'less-than', 'less-than-equal', 'level-down', 'level-down-alt', 'level-up', 'level-up-alt',
  'life-ring', 'light-ceiling', 'light-switch', 'light-switch-off', 'light-switch-on', 'lightbulb',
  'lightbulb-exclamation', 'lightbulb-on', 'lightbulb-slash', 'lights-holiday', 'line-columns',
  'line-height', 'lips', 'lira-sign', 'list', 'list-alt', 'list-music', 'list-ol', 'list-ul', 'location',
  'location-arrow', 'location-slash', 'lock', 'lock-alt', 'lock-open', 'lock-open-alt',
  'long-arrow-alt-down', 'long-arrow-alt-left', 'long-arrow-alt-right', 'long-arrow-alt-up',
  'long-arrow-down', 'long-arrow-left', 'long-arrow-right', 'long-arrow-up', 'loveseat', 'low-vision',
  'luchador', 'luggage-cart', 'lungs', 'lungs-virus', 'mace', 'magic', 'magic-wand-sparkles', 'magnet',
  'mail-bulk', 'mailbox', 'male', 'mandolin', 'map', 'map-marked', 'map-marked-alt', 'map-marker',
  'map-marker-alt', 'map-marker-alt-slash', 'map-marker-check', 'map-marker-edit', 'map-marker-exclamation',
  'map-marker-minus', 'map-marker-plus', 'map-marker-question', 'map-marker-slash', 'map-marker-smile',
  'map-marker-times', 'map-pin', 'map-signs', 'marker', 'mars', 'mars-and-venus', 'mars-double',
  'mars-stroke', 'mars-stroke-h', 'mars-stroke-v', 'mask', 'mattress-pillow', 'meat', 'medal', 'medkit',
  'megaphone', 'meh', 'meh-blank', 'meh-rolling-eyes', 'memory', 'menorah', 'mercury', 'meteor', 'microchip',
  'microphone', 'microphone-alt', 'microphone-alt-slash', 'microphone-slash', 'microphone-stand',
  'microscope', 'microwave', 'mind-share', 'minus', 'minus-circle', 'minus-square', 'mitten', 'mobile',
  'mobile-alt', 'mobile-android', 'mobile-android-alt', 'money-bill', 'money-bill-alt', 'money-bill-wave',
  'money-bill-wave-alt', 'money-check', 'money-check-alt', 'money-check-edit', 'money-check-edit-alt',
  'monitor-heart-rate', 'monument', 'moon', 'moon-cloud', 'moon-stars', 'mortar-pestle', 'mosque',
  'motorcycle', 'mountain', 'mountains', 'mouse', 'mouse-alt', 'mouse-pointer', 'mp3-player', 'mug',
  'mug-hot', 'mug-marshmallows', 'mug-tea', 'music', 'music-alt', 'music-alt-slash', 'music-slash',
  'narwhal', 'network-wired', 'neuter', 'newspaper', 'not-equal', 'notes-medical', 'object-group',
  'object-ungroup', 'octagon', 'oil-can', 'oil-temp', 'om', 'omega', 'ornament', 'otter', 'outdent',
  'outlet', 'oven', 'overline', 'page-break', 'pager', 'paint-brush', 'paint-brush-alt', 'paint-roller',
  'palette', 'pallet', 'pallet-alt', 'paper-plane', 'paperclip', 'parachute-box', 'paragraph', 'parking',
  'parking-circle', 'parking-circle-slash', 'parking-slash', 'passport', 'pastafarianism', 'paste', 'pause',
  'pause-circle', 'paw', 'paw-alt', 'paw-claws', 'peace', 'pegasus', 'pen', 'pen-alt', 'pen-fancy',
  'pen-nib', 'pen-square', 'pencil-alt', 'pencil-paintbrush', 'pencil-ruler', 'pennant', 'people-arrows',
  'people-carry', 'people-group', 'people-line', 'people-roof', 'pepper-hot', 'percent', 'percentage',
  'person-booth', 'person-cane', 'person-carry', 'person-chalkboard', 'person-dolly', 'person-dolly-empty',
  'person-shelter', 'person-sign', 'person-walking-luggage', 'phone', 'phone-alt', 'phone-laptop',
  'phone-office', 'phone-plus', 'phone-rotary', 'phone-slash', 'phone-square', 'phone-square-alt',
  'phone-volume', 'photo-video', 'pi', 'piano', 'piano-keyboard', 'pie', 'pig', 'piggy-bank', 'pills',
  'pizza', 'pizza-slice', 'place-of-worship', 'plane', 'plane-alt', 'plane-arrival', 'plane-departure',
  'plane-slash', 'planet-moon', 'planet-ringed', 'plate-wheat', 'play', 'play-circle', 'plug', 'plus',
  'plus-circle', 'plus-hexagon', 'plus-square', 'podcast', 'podium', 'podium-star', 'poll', 'poll-h', 'poo',
  'poo-bolt', 'poop', 'popcorn', 'popsicle', 'portal-enter', 'portal-exit', 'portrait', 'pound-sign',
  'power-off', 'pray', 'praying-hands', 'prescription', 'prescription-bottle', 'prescription-bottle-alt',
  'presentation', 'print', 'print-search', 'print-slash', 'procedures', 'project-diagram', 'projector',
  'pump-medical', 'pump-soap', 'pumpkin', 'puzzle-piece', 'qrcode', 'question', 'question-circle',
  'question-square', 'quidditch', 'quote-left', 'quote-right', 'quran', 'rabbit', 'rabbit-fast', 'racquet',
  'radar', 'radiation', 'radiation-alt', 'radio', 'radio-alt', 'rainbow', 'raindrops', 'ram', 'ramp-loading',
  'random', 'ranking-star', 'raygun', 'receipt', 'record-vinyl', 'rectangle-landscape', 'rectangle-portrait',
  'rectangle-wide', 'recycle', 'redo', 'redo-alt', 'refrigerator', 'registered', 'remove-format', 'repeat',
  'repeat-1', 'repeat-1-alt', 'repeat-alt', 'reply', 'reply-all', 'republican', 'restroom', 'retweet',
  'retweet-alt', 'ribbon', 'ring', 'rings-wedding', 'road', 'robot', 'rocket', 'rocket-launch', 'route',
  'route-highway', 'route-interstate', 'router', 'rss', 'rss-square', 'ruble-sign', 'ruler',
  'ruler-combined', 'ruler-horizontal', 'ruler-triangle', 'ruler-vertical', 'running', 'rupee-sign', 'rv',
  'sack', 'sack-dollar', 'sad-cry', 'sad-tear', 'sailboat', 'salad', 'sandwich', 'satellite',
  'satellite-dish', 'sausage', 'save', 'sax-hot', 'saxophone', 'scalpel', 'scalpel-path', 'scanner',
  'scanner-image', 'scanner-keyboard', 'scanner-touchscreen', 'school', 'school-flag', 'screwdriver',
  'scroll', 'scroll-old', 'scrubber', 'scythe', 'sd-card', 'search', 'search-dollar', 'search-location',
  'search-minus', 'search-plus', 'seedling', 'sensor', 'sensor-alert', 'sensor-fire', 'sensor-on',
  'sensor-smoke', 'server', 'shapes', 'share', 'share-all', 'share-alt', 'share-alt-square', 'share-square',
  'sheep', 'shekel-sign', 'shield', 'shield-alt', 'shield-check', 'shield-cross', 'shield-heart',
  'shield-virus', 'ship', 'shipping-fast', 'shipping-timed', 'shish-kebab', 'shoe-prints', 'shopping-bag',
  'shopping-basket', 'shopping-cart', 'shovel', 'shovel-snow', 'shower', 'shower-alt', 'shredder', 'shrimp',
  'shutters', 'shuttle-van', 'shuttlecock', 'sickle', 'sigma', 'sign', 'sign-in', 'sign-in-alt',
  'sign-language', 'sign-out', 'sign-out-alt', 'signal', 'signal-1', 'signal-2', 'signal-3', 'signal-4',
  'signal-alt', 'signal-alt-slash', 'signal-slash', 'signal-stream', 'signature', 'sim-card', 'sink',
  'siren', 'siren-on', 'sitemap', 'skating', 'skeleton', 'ski-jump', 'ski-lift', 'skiing', 'skiing-nordic',
  'skull', 'skull-cow', 'skull-crossbones', 'slash', 'sleigh', 'sliders-h', 'sliders-h-square', 'sliders-v',
  'sliders-v-square', 'smile', 'smile-beam', 'smile-wink', 'smog', 'smoke', 'smoking', 'smoking-ban', 'sms',
  'snake', 'snooze', 'snow-blowing', 'snowboarding', 'snowflake', 'snowflakes', 'snowman', 'snowmobile',
  'snowplow', 'soap', 'socks', 'solar-panel', 'solar-system', 'sort', 'sort-alpha-down',
  'sort-alpha-down-alt', 'sort-alpha-up', 'sort-alpha-up-alt', 'sort-alt', 'sort-amount-down',
  'sort-amount-down-alt', 'sort-amount-up', 'sort-amount-up-alt', 'sort-circle', 'sort-circle-down',
  'sort-circle-up', 'sort-down', 'sort-numeric-down', 'sort-numeric-down-alt', 'sort-numeric-up',
  'sort-numeric-up-alt', 'sort-shapes-down', 'sort-shapes-up', 'sort-size-down', 'sort-size-up', 'sort-up',
  'soup', 'spa', 'space-shuttle', 'space-station-moon', 'space-station-moon-alt', 'spade', 'sparkles',
  'speaker', 'speakers', 'spell-check', 'spider', 'spider-black-widow', 'spider-web', 'spinner',
  'spinner-third', 'splotch', 'spray-can', 'sprinkler', 'square', 'square-full', 'square-root',
  'square-root-alt', 'staff', 'stairs', 'stamp', 'stapler', 'star', 'star-and-crescent', 'star-christmas',
  'star-exclamation', 'star-half', 'star-half-alt', 'star-of-david', 'star-of-life', 'star-shooting',
  'starfighter', 'stars', 'starship', 'starship-freighter', 'steak', 'steering-wheel', 'step-backward',
  'step-forward', 'stethoscope', 'sticky-note', 'stomach', 'stop', 'stop-circle', 'stopwatch',
  'stopwatch-20', 'store', 'store-alt', 'store-alt-slash', 'store-slash', 'stream', 'street-view',
  'stretcher', 'strikethrough', 'stroopwafel', 'subscript', 'subway', 'suitcase', 'suitcase-rolling', 'sun',
  'sun-cloud', 'sun-dust', 'sun-haze', 'sunglasses', 'sunrise', 'sunset', 'superscript', 'surprise',
  'swatchbook', 'swimmer', 'swimming-pool', 'sword', 'sword-laser', 'sword-laser-alt', 'swords',
  'swords-laser', 'synagogue', 'sync', 'sync-alt', 'syringe', 'table', 'table-tennis', 'tablet',
  'tablet-alt', 'tablet-android', 'tablet-rugged', 'tablets', 'tachometer', 'tachometer-alt',
  'tachometer-alt-average', 'tachometer-alt-fast', 'tachometer-alt-fastest', 'tachometer-alt-slow',
  'tachometer-alt-slowest', 'tachometer-average', 'tachometer-fast', 'tachometer-fastest', 'tachometer-slow',
  'tachometer-slowest', 'taco', 'tag', 'tags', 'tally', 'tanakh', 'tape', 'tasks', 'tasks-alt', 'taxi',
  'teeth', 'teeth-open', 'telescope', 'temperature-down', 'temperature-frigid', 'temperature-high',
  'temperature-hot', 'temperature-low', 'temperature-up', 'tenge', 'tennis-ball', 'tent', 'terminal', 'text',
  'text-height', 'text-size', 'text-width', 'th', 'th-large', 'th-list', 'theater-masks', 'thermometer',
  'thermometer-empty', 'thermometer-full', 'thermometer-half', 'thermometer-quarter',
  'thermometer-three-quarters', 'thumbs-down', 'thumbs-up', 'thumbtack', 'thunderstorm', 'thunderstorm-moon',
  'thunderstorm-sun', 'ticket', 'ticket-alt', 'tilde', 'timeline', 'times', 'times-circle', 'times-hexagon',
  'times-octagon', 'times-square', 'tint', 'tint-slash', 'tire', 'tire-flat', 'tire-pressure-warning',
  'tire-rugged', 'tired', 'toggle-off', 'toggle-on', 'toilet', 'toilet-paper', 'toilet-paper-alt',
  'toilet-paper-slash', 'toilet-portable', 'tombstone', 'tombstone-alt', 'toolbox', 'tools', 'tooth',
  'toothbrush', 'torah', 'torii-gate', 'tornado', 'tractor', 'trademark', 'traffic-cone', 'traffic-light',
  'traffic-light-go', 'traffic-light-slow', 'traffic-light-stop', 'trailer', 'train', 'tram', 'transgender',
  'transgender-alt', 'trash', 'trash-alt', 'trash-restore', 'trash-restore-alt', 'trash-undo',
  'trash-undo-alt', 'treasure-chest', 'tree', 'tree-alt', 'tree-christmas', 'tree-decorated', 'tree-large',
  'tree-palm', 'trees', 'triangle', 'triangle-music', 'trombone', 'trophy', 'trophy-alt', 'trowel',
  'trowel-bricks', 'truck', 'truck-container', 'truck-couch', 'truck-droplet', 'truck-front',
  'truck-loading', 'truck-monster', 'truck-moving', 'truck-pickup', 'truck-plane', 'truck-plow',
  'truck-ramp', 'trumpet', 'tshirt', 'tty', 'turkey', 'turntable', 'turtle', 'tv', 'tv-alt', 'tv-music',
  'tv-retro', 'typewriter', 'ufo', 'ufo-beam', 'umbrella', 'umbrella-beach', 'underline', 'undo', 'undo-alt',
  'unicorn', 'union', 'universal-access', 'university', 'unlink', 'unlock', 'unlock-alt', 'upload',
  'usb-drive', 'usd-circle', 'usd-square', 'user', 'user-alien', 'user-alt', 'user-alt-slash',
  'user-astronaut', 'user-chart', 'user-check', 'user-chef', 'user-circle', 'user-clock', 'user-cog',
  'user-cowboy', 'user-crown', 'user-edit', 'user-friends', 'user-graduate', 'user-hard-hat', 'user-headset',
  'user-injured', 'user-lock', 'user-md', 'user-minus', 'user-music', 'user-ninja', 'user-nurse',
  'user-plus', 'user-robot', 'user-secret', 'user-shield', 'user-slash', 'user-tag', 'user-tie',
  'user-times', 'user-unlock', 'users', 'users-class', 'users-cog', 'users-crown', 'users-line',
  'users-medical', 'users-rectangle', 'users-slash', 'users-viewfinder', 'utensil-fork', 'utensil-knife',
  'utensil-spoon', 'utensils', 'utensils-alt', 'vacuum', 'vacuum-robot', 'value-absolute', 'vault', 'venus',
  'venus-double', 'venus-mars', 'vest', 'vest-patches', 'vhs', 'vial', 'vials', 'video', 'video-slash',
  'vihara', 'violin', 'virus', 'virus-slash', 'viruses', 'voicemail', 'volcano', 'volleyball-ball', 'volume',
  'volume-down', 'volume-mute', 'volume-off', 'volume-slash', 'volume-up', 'vote-nay', 'vote-yea',
  'vr-cardboard', 'wagon-covered', 'walker', 'walkie-talkie', 'walking', 'wallet', 'wand', 'warehouse',
  'warehouse-alt', 'washer', 'watch', 'watch-fitness', 'water', 'water-lower', 'water-rise', 'wave-sine',
  'wave-square', 'wave-triangle', 'waveform', 'waveform-path', 'webcam', 'webcam-slash', 'weight',
  'weight-hanging', 'whale', 'wheat', 'wheat-awn', 'wheelchair', 'whistle', 'wifi', 'wifi-1', 'wifi-2',
  'wifi-slash', 'wind', 'wind-turbine', 'wind-warning', 'window', 'window-alt', 'window-close',
  'window-frame', 'window-frame-open', 'window-maximize', 'window-minimize', 'window-restore', 'windsock',
  'wine-bottle', 'wine-glass', 'wine-glass-alt', 'won-sign', 'wreath', 'wrench', 'x-ray', 'yen-sign',
  'yin-yang', 'google', 'facebook-square', 'linkedin-in', 'google-play', 'app-store',
] as const

/**
 * Brands that code may draw but that aren't in the list to pick from; the brands that can be
 * picked stand at the end of iconNames. A new one needs three things together: its name here, its
 * definition in the brand list of allDrawings, and a match in the brandName pattern of chooseIcon.
 * Without the match it is looked up among the solid icons and ends as a question mark. The pattern
 * must not match too much either: 'aws' counts only as a whole word at the end, so 'paw-claws'
 * remains a solid icon.
 */
type BrandIconName =
  'app-store-ios' | 'aws' | 'facebook' | 'facebook-f' | 'microsoft' | 'whatsapp' | 'windows'

// biome-ignore format: as above
type OutlinedIconName =
  'address-book' | 'address-card' | 'alarm-clock' | 'angry' | 'arrow-alt-circle-down' |
  'arrow-alt-circle-left' | 'arrow-alt-circle-right' | 'arrow-alt-circle-up' | 'bar-chart' | 'bell' |
  'bell-slash' | 'bookmark' | 'building' | 'calendar' | 'calendar-alt' | 'calendar-check' | 'calendar-days' |
  'calendar-minus' | 'calendar-plus' | 'calendar-times' | 'calendar-xmark' | 'camera' | 'camera-alt' |
  'caret-square-down' | 'caret-square-left' | 'caret-square-right' | 'caret-square-up' | 'chart-bar' |
  'check-circle' | 'check-square' | 'chess-bishop' | 'chess-king' | 'chess-knight' | 'chess-pawn' |
  'chess-queen' | 'chess-rook' | 'circle' | 'circle-check' | 'circle-dot' | 'circle-down' | 'circle-left' |
  'circle-pause' | 'circle-play' | 'circle-question' | 'circle-right' | 'circle-stop' | 'circle-up' |
  'circle-user' | 'circle-xmark' | 'clipboard' | 'clock' | 'clock-four' | 'clone' | 'closed-captioning' |
  'cloud' | 'comment' | 'comment-alt' | 'comment-dots' | 'commenting' | 'comments' | 'compass' |
  'contact-book' | 'contact-card' | 'copy' | 'copyright' | 'credit-card' | 'credit-card-alt' | 'dizzy' |
  'dot-circle' | 'drivers-license' | 'edit' | 'envelope' | 'envelope-open' | 'eye' | 'eye-slash' |
  'face-angry' | 'face-dizzy' | 'face-flushed' | 'face-frown' | 'face-frown-open' | 'face-grimace' |
  'face-grin' | 'face-grin-beam' | 'face-grin-beam-sweat' | 'face-grin-hearts' | 'face-grin-squint' |
  'face-grin-squint-tears' | 'face-grin-stars' | 'face-grin-tears' | 'face-grin-tongue' |
  'face-grin-tongue-squint' | 'face-grin-tongue-wink' | 'face-grin-wide' | 'face-grin-wink' | 'face-kiss' |
  'face-kiss-beam' | 'face-kiss-wink-heart' | 'face-laugh' | 'face-laugh-beam' | 'face-laugh-squint' |
  'face-laugh-wink' | 'face-meh' | 'face-meh-blank' | 'face-rolling-eyes' | 'face-sad-cry' |
  'face-sad-tear' | 'face-smile' | 'face-smile-beam' | 'face-smile-wink' | 'face-surprise' | 'face-tired' |
  'file' | 'file-alt' | 'file-archive' | 'file-audio' | 'file-clipboard' | 'file-code' | 'file-excel' |
  'file-image' | 'file-lines' | 'file-pdf' | 'file-powerpoint' | 'file-text' | 'file-video' | 'file-word' |
  'file-zipper' | 'flag' | 'floppy-disk' | 'flushed' | 'folder' | 'folder-blank' | 'folder-closed' |
  'folder-open' | 'frown' | 'frown-open' | 'futbol' | 'futbol-ball' | 'gem' | 'grimace' | 'grin' |
  'grin-alt' | 'grin-beam' | 'grin-beam-sweat' | 'grin-hearts' | 'grin-squint' | 'grin-squint-tears' |
  'grin-stars' | 'grin-tears' | 'grin-tongue' | 'grin-tongue-squint' | 'grin-tongue-wink' | 'grin-wink' |
  'hand' | 'hand-back-fist' | 'hand-lizard' | 'hand-paper' | 'hand-peace' | 'hand-point-down' |
  'hand-point-left' | 'hand-point-right' | 'hand-point-up' | 'hand-pointer' | 'hand-rock' | 'hand-scissors' |
  'hand-spock' | 'handshake' | 'handshake-alt' | 'handshake-simple' | 'hard-drive' | 'hdd' | 'headphones' |
  'headphones-alt' | 'headphones-simple' | 'heart' | 'home' | 'home-alt' | 'home-lg-alt' | 'hospital' |
  'hospital-alt' | 'hospital-wide' | 'hourglass' | 'hourglass-2' | 'hourglass-empty' | 'hourglass-half' |
  'house' | 'id-badge' | 'id-card' | 'image' | 'images' | 'keyboard' | 'kiss' | 'kiss-beam' |
  'kiss-wink-heart' | 'laugh' | 'laugh-beam' | 'laugh-squint' | 'laugh-wink' | 'lemon' | 'life-ring' |
  'lightbulb' | 'list-alt' | 'map' | 'meh' | 'meh-blank' | 'meh-rolling-eyes' | 'message' | 'minus-square' |
  'money-bill-1' | 'money-bill-alt' | 'moon' | 'newspaper' | 'note-sticky' | 'object-group' |
  'object-ungroup' | 'paper-plane' | 'paste' | 'pause-circle' | 'pen-to-square' | 'play-circle' |
  'plus-square' | 'question-circle' | 'rectangle-list' | 'rectangle-times' | 'rectangle-xmark' |
  'registered' | 'sad-cry' | 'sad-tear' | 'save' | 'share-from-square' | 'share-square' | 'smile' |
  'smile-beam' | 'smile-wink' | 'snowflake' | 'soccer-ball' | 'square' | 'square-caret-down' |
  'square-caret-left' | 'square-caret-right' | 'square-caret-up' | 'square-check' | 'square-full' |
  'square-minus' | 'square-plus' | 'star' | 'star-half' | 'star-half-alt' | 'star-half-stroke' |
  'sticky-note' | 'stop-circle' | 'sun' | 'surprise' | 'thumbs-down' | 'thumbs-up' | 'times-circle' |
  'times-rectangle' | 'tired' | 'trash-alt' | 'trash-can' | 'truck' | 'user' | 'user-alt' | 'user-circle' |
  'user-large' | 'vcard' | 'window-close' | 'window-maximize' | 'window-minimize' | 'window-restore' |
  'xmark-circle'

// biome-ignore format: as above
type FurtherIconName =
  '0' | '1' | '2' | '3' | '4' | '5' | '6' | '7' | '8' | '9' | 'a' | 'add' | 'anchor-circle-check' |
  'anchor-circle-exclamation' | 'anchor-circle-xmark' | 'anchor-lock' | 'angles-down' | 'angles-left' |
  'angles-right' | 'angles-up' | 'apple-whole' | 'aquarius' | 'area-chart' | 'aries' | 'arrow-down-1-9' |
  'arrow-down-9-1' | 'arrow-down-a-z' | 'arrow-down-long' | 'arrow-down-short-wide' |
  'arrow-down-up-across-line' | 'arrow-down-up-lock' | 'arrow-down-wide-short' | 'arrow-down-z-a' |
  'arrow-left-long' | 'arrow-left-rotate' | 'arrow-pointer' | 'arrow-right-arrow-left' |
  'arrow-right-from-bracket' | 'arrow-right-from-file' | 'arrow-right-long' | 'arrow-right-rotate' |
  'arrow-right-to-bracket' | 'arrow-right-to-city' | 'arrow-right-to-file' | 'arrow-rotate-back' |
  'arrow-rotate-backward' | 'arrow-rotate-forward' | 'arrow-rotate-left' | 'arrow-rotate-right' |
  'arrow-turn-down' | 'arrow-turn-up' | 'arrow-up-1-9' | 'arrow-up-9-1' | 'arrow-up-a-z' |
  'arrow-up-from-bracket' | 'arrow-up-from-ground-water' | 'arrow-up-from-water-pump' | 'arrow-up-long' |
  'arrow-up-right-dots' | 'arrow-up-right-from-square' | 'arrow-up-short-wide' | 'arrow-up-wide-short' |
  'arrow-up-z-a' | 'arrows-down-to-line' | 'arrows-down-to-people' | 'arrows-left-right' |
  'arrows-left-right-to-line' | 'arrows-rotate' | 'arrows-spin' | 'arrows-split-up-and-left' |
  'arrows-to-circle' | 'arrows-to-dot' | 'arrows-to-eye' | 'arrows-turn-right' | 'arrows-turn-to-dots' |
  'arrows-up-down' | 'arrows-up-down-left-right' | 'arrows-up-to-line' | 'asl-interpreting' |
  'austral-sign' | 'automobile' | 'b' | 'baby-carriage' | 'backward-fast' | 'backward-step' |
  'bag-shopping' | 'baht-sign' | 'ban-smoking' | 'bandage' | 'bangladeshi-taka-sign' | 'bank' | 'bar-chart' |
  'bars-progress' | 'bars-staggered' | 'baseball' | 'basket-shopping' | 'basketball' | 'bathtub' |
  'battery' | 'battery-0' | 'battery-2' | 'battery-3' | 'battery-4' | 'battery-5' | 'battery-car' |
  'bed-pulse' | 'beer-mug-empty' | 'bell-concierge' | 'bitcoin-sign' | 'blackboard' | 'bolt-lightning' |
  'book-atlas' | 'book-bible' | 'book-bookmark' | 'book-journal-whills' | 'book-open-reader' | 'book-quran' |
  'book-skull' | 'book-tanakh' | 'border-top-left' | 'bore-hole' | 'bottle-droplet' | 'box-archive' |
  'boxes-stacked' | 'brazilian-real-sign' | 'bridge-circle-check' | 'bridge-circle-exclamation' |
  'bridge-circle-xmark' | 'bridge-lock' | 'bridge-water' | 'briefcase-clock' | 'broom-ball' | 'bug-slash' |
  'bugs' | 'building-circle-arrow-right' | 'building-circle-check' | 'building-circle-exclamation' |
  'building-circle-xmark' | 'building-columns' | 'building-lock' | 'building-ngo' | 'building-un' |
  'building-wheat' | 'burger' | 'burst' | 'bus-side' | 'bus-simple' | 'c' | 'cab' | 'cable-car' | 'cake' |
  'cake-candles' | 'calendar-days' | 'calendar-xmark' | 'camera-rotate' | 'cancel' | 'cancer' | 'capricorn' |
  'car-burst' | 'car-on' | 'car-rear' | 'car-tunnel' | 'cart-flatbed' | 'cart-flatbed-suitcase' |
  'cart-shopping' | 'cedi-sign' | 'cent-sign' | 'chain-broken' | 'chain-slash' | 'chalkboard-user' |
  'champagne-glasses' | 'chart-column' | 'chart-diagram' | 'chart-gantt' | 'chart-simple' | 'check-to-slot' |
  'child-combatant' | 'child-dress' | 'child-rifle' | 'circle-arrow-down' | 'circle-arrow-left' |
  'circle-arrow-right' | 'circle-arrow-up' | 'circle-check' | 'circle-chevron-down' | 'circle-chevron-left' |
  'circle-chevron-right' | 'circle-chevron-up' | 'circle-dollar-to-slot' | 'circle-dot' | 'circle-down' |
  'circle-exclamation' | 'circle-h' | 'circle-half-stroke' | 'circle-info' | 'circle-left' | 'circle-minus' |
  'circle-nodes' | 'circle-pause' | 'circle-play' | 'circle-plus' | 'circle-question' | 'circle-radiation' |
  'circle-right' | 'circle-stop' | 'circle-up' | 'circle-user' | 'circle-xmark' | 'clapperboard' |
  'clock-four' | 'clock-rotate-left' | 'close' | 'closed-captioning-slash' | 'cloud-arrow-down' |
  'cloud-arrow-up' | 'cloud-bolt' | 'cloud-showers-water' | 'clover' | 'cny' | 'code-compare' | 'code-fork' |
  'code-pull-request' | 'colon-sign' | 'comment-nodes' | 'comment-sms' | 'commenting' | 'compass-drafting' |
  'computer-mouse' | 'contact-book' | 'contact-card' | 'credit-card-alt' | 'crop-simple' | 'cruzeiro-sign' |
  'cubes-stacked' | 'cutlery' | 'd' | 'dashboard' | 'deafness' | 'dedent' | 'delete-left' | 'desktop-alt' |
  'diagram-next' | 'diagram-predecessor' | 'diagram-project' | 'diagram-successor' | 'diamond-turn-right' |
  'dollar' | 'dolly-box' | 'dong-sign' | 'down-left-and-up-right-to-center' | 'down-long' |
  'drivers-license' | 'droplet' | 'droplet-slash' | 'e' | 'ear-deaf' | 'ear-listen' | 'earth' |
  'earth-africa' | 'earth-america' | 'earth-americas' | 'earth-asia' | 'earth-europe' | 'earth-oceania' |
  'ellipsis' | 'ellipsis-vertical' | 'envelopes-bulk' | 'eur' | 'euro' | 'explosion' | 'eye-dropper-empty' |
  'eye-low-vision' | 'eyedropper' | 'f' | 'face-angry' | 'face-dizzy' | 'face-flushed' | 'face-frown' |
  'face-frown-open' | 'face-grimace' | 'face-grin' | 'face-grin-beam' | 'face-grin-beam-sweat' |
  'face-grin-hearts' | 'face-grin-squint' | 'face-grin-squint-tears' | 'face-grin-stars' |
  'face-grin-tears' | 'face-grin-tongue' | 'face-grin-tongue-squint' | 'face-grin-tongue-wink' |
  'face-grin-wide' | 'face-grin-wink' | 'face-kiss' | 'face-kiss-beam' | 'face-kiss-wink-heart' |
  'face-laugh' | 'face-laugh-beam' | 'face-laugh-squint' | 'face-laugh-wink' | 'face-meh' |
  'face-meh-blank' | 'face-rolling-eyes' | 'face-sad-cry' | 'face-sad-tear' | 'face-smile' |
  'face-smile-beam' | 'face-smile-wink' | 'face-surprise' | 'face-tired' | 'feather-pointed' | 'feed' |
  'file-arrow-down' | 'file-arrow-up' | 'file-circle-check' | 'file-circle-exclamation' |
  'file-circle-minus' | 'file-circle-plus' | 'file-circle-question' | 'file-circle-xmark' |
  'file-clipboard' | 'file-fragment' | 'file-half-dashed' | 'file-lines' | 'file-pen' | 'file-shield' |
  'file-text' | 'file-waveform' | 'file-zipper' | 'film-simple' | 'filter-circle-dollar' |
  'filter-circle-xmark' | 'fire-flame-curved' | 'fire-flame-simple' | 'fish-fins' | 'flask-vial' |
  'floppy-disk' | 'florin-sign' | 'folder-blank' | 'folder-closed' | 'football' | 'forward-fast' |
  'forward-step' | 'franc-sign' | 'futbol-ball' | 'g' | 'gauge' | 'gauge-high' | 'gauge-med' |
  'gauge-simple' | 'gauge-simple-high' | 'gauge-simple-med' | 'gbp' | 'gear' | 'gears' | 'gemini' |
  'glass-water' | 'glass-water-droplet' | 'globe-oceania' | 'golf-ball-tee' | 'grid-horizontal' |
  'grid-vertical' | 'grip' | 'group-arrows-rotate' | 'guarani-sign' | 'gun' | 'h' | 'hand' |
  'hand-back-fist' | 'hand-dots' | 'hand-fist' | 'hand-holding-dollar' | 'hand-holding-droplet' | 'hands' |
  'hands-american-sign-language-interpreting' | 'hands-asl-interpreting' | 'hands-bound' | 'hands-bubbles' |
  'hands-holding-circle' | 'hands-praying' | 'handshake-angle' | 'handshake-simple' |
  'handshake-simple-slash' | 'hard-drive' | 'hard-of-hearing' | 'hat-hard' | 'haykal' | 'header' |
  'headphones-simple' | 'heart-circle-bolt' | 'heart-circle-check' | 'heart-circle-exclamation' |
  'heart-circle-minus' | 'heart-circle-plus' | 'heart-circle-xmark' | 'heart-crack' |
  'heart-music-camera-bolt' | 'heart-pulse' | 'helicopter-symbol' | 'helmet-safety' | 'helmet-un' |
  'heptagon' | 'hexagon-nodes' | 'hexagon-nodes-bolt' | 'hill-avalanche' | 'hill-rockslide' |
  'hospital-wide' | 'hot-tub-person' | 'hourglass-1' | 'hourglass-2' | 'hourglass-3' | 'hourglass-empty' |
  'house' | 'house-chimney' | 'house-chimney-crack' | 'house-chimney-medical' | 'house-chimney-user' |
  'house-chimney-window' | 'house-circle-check' | 'house-circle-exclamation' | 'house-circle-xmark' |
  'house-crack' | 'house-fire' | 'house-flag' | 'house-flood-water' |
  'house-flood-water-circle-arrow-right' | 'house-laptop' | 'house-medical-circle-check' |
  'house-medical-circle-exclamation' | 'house-medical-circle-xmark' | 'house-medical-flag' |
  'house-tsunami' | 'house-user' | 'hryvnia-sign' | 'i' | 'id-card-clip' | 'ils' | 'image-portrait' |
  'indian-rupee' | 'indian-rupee-sign' | 'inr' | 'institution' | 'j' | 'jar-wheat' | 'jet-fighter' |
  'jet-fighter-up' | 'jpy' | 'k' | 'kip-sign' | 'kit-medical' | 'krw' | 'l' | 'ladder-water' |
  'land-mine-on' | 'landmark-dome' | 'landmark-flag' | 'lari-sign' | 'left-long' | 'left-right' | 'legal' |
  'leo' | 'libra' | 'line-chart' | 'lines-leaning' | 'link' | 'link-slash' | 'list-1-2' | 'list-check' |
  'list-dots' | 'list-numeric' | 'list-squares' | 'litecoin-sign' | 'location-crosshairs' | 'location-dot' |
  'location-pin' | 'location-pin-lock' | 'locust' | 'lotus' | 'm' | 'magnifying-glass' |
  'magnifying-glass-arrow-right' | 'magnifying-glass-chart' | 'magnifying-glass-dollar' |
  'magnifying-glass-location' | 'magnifying-glass-minus' | 'magnifying-glass-plus' | 'mail-forward' |
  'mail-reply' | 'mail-reply-all' | 'manat-sign' | 'map-location' | 'map-location-dot' |
  'mars-and-venus-burst' | 'mars-stroke-right' | 'mars-stroke-up' | 'martini-glass' |
  'martini-glass-citrus' | 'martini-glass-empty' | 'mask-face' | 'mask-ventilator' | 'masks-theater' |
  'maximize' | 'message' | 'microphone-lines' | 'microphone-lines-slash' | 'mill-sign' | 'minimize' |
  'mobile-button' | 'mobile-phone' | 'mobile-retro' | 'mobile-screen' | 'mobile-screen-button' |
  'mobile-vibrate' | 'money-bill-1' | 'money-bill-1-wave' | 'money-bill-transfer' | 'money-bill-trend-up' |
  'money-bill-wheat' | 'money-bills' | 'money-check-dollar' | 'mortar-board' | 'mosquito' | 'mosquito-net' |
  'mound' | 'mountain-city' | 'mountain-sun' | 'mug-saucer' | 'multiply' | 'museum' | 'n' | 'naira-sign' |
  'navicon' | 'non-binary' | 'note-sticky' | 'o' | 'oil-well' | 'p' | 'paintbrush' | 'panorama' |
  'pen-clip' | 'pen-ruler' | 'pen-to-square' | 'pencil' | 'pencil-square' | 'pentagon' |
  'people-arrows-left-right' | 'people-carry-box' | 'people-pulling' | 'people-robbery' | 'person' |
  'person-arrow-down-to-line' | 'person-arrow-up-from-line' | 'person-biking' | 'person-breastfeeding' |
  'person-burst' | 'person-circle-check' | 'person-circle-exclamation' | 'person-circle-minus' |
  'person-circle-plus' | 'person-circle-question' | 'person-circle-xmark' | 'person-digging' |
  'person-dots-from-line' | 'person-dress' | 'person-dress-burst' | 'person-drowning' | 'person-falling' |
  'person-falling-burst' | 'person-half-dress' | 'person-harassing' | 'person-hiking' |
  'person-military-pointing' | 'person-military-rifle' | 'person-military-to-person' | 'person-praying' |
  'person-pregnant' | 'person-rays' | 'person-rifle' | 'person-running' | 'person-skating' |
  'person-skiing' | 'person-skiing-nordic' | 'person-snowboarding' | 'person-swimming' |
  'person-through-window' | 'person-walking' | 'person-walking-arrow-loop-left' |
  'person-walking-arrow-right' | 'person-walking-dashed-line-arrow-right' | 'person-walking-with-cane' |
  'peseta-sign' | 'peso-sign' | 'phone-flip' | 'photo-film' | 'picture-in-picture' | 'pie-chart' |
  'ping-pong-paddle-ball' | 'pisces' | 'plane-circle-check' | 'plane-circle-exclamation' |
  'plane-circle-xmark' | 'plane-lock' | 'plane-up' | 'plant-wilt' | 'plug-circle-bolt' |
  'plug-circle-check' | 'plug-circle-exclamation' | 'plug-circle-minus' | 'plug-circle-plus' |
  'plug-circle-xmark' | 'plus-minus' | 'poo-storm' | 'prescription-bottle-medical' | 'q' |
  'quidditch-broom-ball' | 'quote-left-alt' | 'quote-right-alt' | 'r' | 'rectangle-ad' | 'rectangle-list' |
  'rectangle-times' | 'rectangle-xmark' | 'refresh' | 'remove' | 'reorder' | 'right-from-bracket' |
  'right-left' | 'right-long' | 'right-to-bracket' | 'rmb' | 'road-barrier' | 'road-bridge' |
  'road-circle-check' | 'road-circle-exclamation' | 'road-circle-xmark' | 'road-lock' | 'road-spikes' |
  'rod-asclepius' | 'rod-snake' | 'rotate' | 'rotate-back' | 'rotate-backward' | 'rotate-forward' |
  'rotate-left' | 'rotate-right' | 'rouble' | 'rub' | 'ruble' | 'rug' | 'rupee' | 'rupiah-sign' | 's' |
  'sack-xmark' | 'sagittarius' | 'scale-balanced' | 'scale-unbalanced' | 'scale-unbalanced-flip' |
  'school-circle-check' | 'school-circle-exclamation' | 'school-circle-xmark' | 'school-lock' | 'scissors' |
  'scorpio' | 'screwdriver-wrench' | 'scroll-torah' | 'section' | 'septagon' | 'share-from-square' |
  'share-nodes' | 'sheet-plastic' | 'shekel' | 'sheqel' | 'sheqel-sign' | 'shield-blank' | 'shield-cat' |
  'shield-dog' | 'shield-halved' | 'shirt' | 'shop' | 'shop-lock' | 'shop-slash' | 'shuffle' |
  'shuttle-space' | 'sign-hanging' | 'signal-5' | 'signal-perfect' | 'signing' | 'signs-post' |
  'single-quote-left' | 'single-quote-right' | 'sliders' | 'soccer-ball' | 'sort-alpha-asc' |
  'sort-alpha-desc' | 'sort-amount-asc' | 'sort-amount-desc' | 'sort-asc' | 'sort-desc' |
  'sort-numeric-asc' | 'sort-numeric-desc' | 'spaghetti-monster-flying' | 'spiral' | 'spoon' |
  'spray-can-sparkles' | 'sprout' | 'square-arrow-up-right' | 'square-binary' | 'square-caret-down' |
  'square-caret-left' | 'square-caret-right' | 'square-caret-up' | 'square-check' | 'square-envelope' |
  'square-h' | 'square-minus' | 'square-nfi' | 'square-parking' | 'square-pen' | 'square-person-confined' |
  'square-phone' | 'square-phone-flip' | 'square-plus' | 'square-poll-horizontal' | 'square-poll-vertical' |
  'square-root-variable' | 'square-rss' | 'square-share-nodes' | 'square-up-right' | 'square-virus' |
  'square-xmark' | 'staff-aesculapius' | 'staff-snake' | 'star-half-stroke' | 'sterling-sign' | 'subtract' |
  'suitcase-medical' | 'sun-plant-wilt' | 't' | 't-shirt' | 'table-cells' | 'table-cells-column-lock' |
  'table-cells-large' | 'table-cells-row-lock' | 'table-cells-row-unlock' | 'table-columns' | 'table-list' |
  'table-tennis-paddle-ball' | 'tablet-button' | 'tablet-screen-button' | 'tachograph-digital' | 'tarp' |
  'tarp-droplet' | 'taurus' | 'teletype' | 'television' | 'temperature-0' | 'temperature-1' |
  'temperature-2' | 'temperature-3' | 'temperature-4' | 'temperature-arrow-down' | 'temperature-arrow-up' |
  'temperature-empty' | 'temperature-full' | 'temperature-half' | 'temperature-quarter' |
  'temperature-three-quarters' | 'tenge-sign' | 'tent-arrow-down-to-line' | 'tent-arrow-left-right' |
  'tent-arrow-turn-left' | 'tent-arrows-down' | 'tents' | 'text-slash' | 'thermometer-0' | 'thermometer-1' |
  'thermometer-2' | 'thermometer-3' | 'thermometer-4' | 'thumb-tack' | 'thumb-tack-slash' |
  'thumbtack-slash' | 'ticket-simple' | 'times-rectangle' | 'toilet-paper-blank' | 'toilets-portable' |
  'tower-broadcast' | 'tower-cell' | 'tower-observation' | 'train-subway' | 'train-tram' | 'trash-arrow-up' |
  'trash-can' | 'trash-can-arrow-up' | 'tree-city' | 'triangle-circle-square' | 'triangle-exclamation' |
  'truck-arrow-right' | 'truck-fast' | 'truck-field' | 'truck-field-un' | 'truck-medical' |
  'truck-ramp-box' | 'try' | 'turkish-lira' | 'turkish-lira-sign' | 'turn-down' | 'turn-up' | 'u' |
  'unlock-keyhole' | 'unsorted' | 'up-down' | 'up-down-left-right' | 'up-long' |
  'up-right-and-down-left-from-center' | 'up-right-from-square' | 'usd' | 'user-doctor' | 'user-gear' |
  'user-group' | 'user-large' | 'user-large-slash' | 'user-pen' | 'user-xmark' | 'users-between-lines' |
  'users-gear' | 'users-rays' | 'v' | 'van-shuttle' | 'vcard' | 'vector-polygon' | 'vial-circle-check' |
  'vial-virus' | 'video-camera' | 'virgo' | 'virus-covid' | 'virus-covid-slash' | 'volleyball' |
  'volume-control-phone' | 'volume-high' | 'volume-low' | 'volume-medium' | 'volume-times' | 'volume-xmark' |
  'w' | 'wand-magic' | 'wand-magic-sparkles' | 'wand-sparkles' | 'warning' | 'water-ladder' |
  'weight-scale' | 'wheat-alt' | 'wheat-awn-circle-exclamation' | 'wheelchair-alt' | 'wheelchair-move' |
  'whiskey-glass' | 'wifi-3' | 'wifi-strong' | 'wine-glass-empty' | 'won' | 'worm' | 'x' | 'xmark' |
  'xmark-circle' | 'xmark-square' | 'xmarks-lines' | 'y' | 'yen' | 'z' | 'zap'

/** Every name that has a drawing. */
export type IconName =
  | (typeof iconNames)[number]
  | keyof typeof extraIcons
  | FurtherIconName
  | BrandIconName
  | `${OutlinedIconName}-outline`
  | 'dovrania'
  | 'easyflex'
