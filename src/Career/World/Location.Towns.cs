/*
 * Creates one shared Location object for each town when the class initialises, then gathers them
 * all in the array at the end. An entry gives the town's name, sometimes a second name, then the
 * country, the size BIG or REGULAR, and sometimes a sentence about the town. The fields stand
 * grouped by country and size, and the array repeats them in the same order. C# runs the static
 * initializers of a file from top to bottom, so the array has to stay below the fields it reads. A
 * new town therefore takes two edits: its field and its place in the array.
 */
namespace Kestova.Career;

/// <summary>Every town a club can call home.</summary>
public partial class Location
{
    // Australia, big cities
    public static readonly Location ADELAIDE = new("Adelaide", Country.AUSTRALIA, BIG);
    /// <summary>
    /// The shortest form of an entry: one name, country and size. Most countries here use no other.
    /// </summary>
    public static readonly Location HOBART = new("Hobart", Country.AUSTRALIA, BIG);
    public static readonly Location CANBERRA = new("Canberra", Country.AUSTRALIA, BIG);
    public static readonly Location PERTH = new("Perth", Country.AUSTRALIA, BIG);
    public static readonly Location SYDNEY = new("Sydney", Country.AUSTRALIA, BIG);
    public static readonly Location BRISBANE = new("Brisbane", Country.AUSTRALIA, BIG);
    public static readonly Location DARWIN = new("Darwin", Country.AUSTRALIA, BIG);
    public static readonly Location MELBOURNE = new("Melbourne", Country.AUSTRALIA, BIG);
    /// <summary>
    /// The string is the town's name and is independent of the field: it has a space where the
    /// field has an underscore.
    /// </summary>
    public static readonly Location GOLD_COAST = new("Gold Coast", Country.AUSTRALIA, BIG);
    public static readonly Location CAIRNS = new("Cairns", Country.AUSTRALIA, BIG);

    // India, big cities
    public static readonly Location MUMBAI = new("Mumbai", Country.INDIA, BIG, "Mumbai grew together from seven islands.");
    /// <summary>
    /// The closing argument is a full sentence about the town. It may be left out, as the next
    /// entry does.
    /// </summary>
    public static readonly Location BANGALORE = new("Bangalore", Country.INDIA, BIG, "Bangalore had electric street lamps before any other city in Asia.");
    /// <summary>
    /// Two names in a row, the town first. Both are plain strings, so the compiler accepts them in
    /// the wrong order.
    /// </summary>
    public static readonly Location CHENNAI = new("Chennai", "Madras", Country.INDIA, BIG);
    /// <summary>
    /// The longest form, with a second name as well as a sentence.
    /// </summary>
    public static readonly Location KOLKATA = new("Kolkata", "Bengal", Country.INDIA, BIG, "The Port of Kolkata is the country's oldest operating port.");
    public static readonly Location DELHI = new("Delhi", Country.INDIA, BIG, "The Red Fort in Delhi was orginally white.");
    /// <summary>
    /// The second name is that of a region, not another name of the town, as "Bengal" is for
    /// Kolkata.
    /// </summary>
    public static readonly Location CHANDIGARH = new("Chandigarh", "Punjab", Country.INDIA, BIG, "Chandigarh has a garden made of broken plates and old bangles.");
    public static readonly Location JAIPUR = new("Jaipur", Country.INDIA, BIG, "Jaipur's old town was painted pink to welcome a royal visitor.");
    public static readonly Location HYDERABAD = new("Hyderabad", Country.INDIA, BIG);
    /// <summary>
    /// The apostrophes in this sentence are typographic ones outside ASCII. The file needs a
    /// Unicode encoding to keep them, and a search with the plain apostrophe doesn't find them.
    /// </summary>
    public static readonly Location PUNE = new("Pune", Country.INDIA, BIG, "India’s First Girls’ School was started in Pune");
    /// <summary>
    /// Here the second name is another name of the same city, unlike the region given for
    /// Chandigarh.
    /// </summary>
    public static readonly Location COCHIN = new("Cochin", "Kochi", Country.INDIA, BIG);

    // England, big cities
    public static readonly Location LANCASHIRE = new("Stretford", "Lancashire", Country.ENGLAND, BIG);
    /// <summary>
    /// Several English fields are called after the county while the first string is a town in it.
    /// Look for "Leeds" under YORKSHIRE; the county comes second.
    /// </summary>
    public static readonly Location YORKSHIRE = new("Leeds", "Yorkshire", Country.ENGLAND, BIG);
    public static readonly Location HAMPSHIRE = new("Southampton", "Hampshire", Country.ENGLAND, BIG);
    /// <summary>
    /// Field and town agree here, so there is no county to add.
    /// </summary>
    public static readonly Location NOTTINGHAM = new("Nottingham", Country.ENGLAND, BIG);
    /// <summary>
    /// The ampersand is part of the plain text of the name.
    /// </summary>
    public static readonly Location SUSSEX = new("Brighton & Hove", "Sussex", Country.ENGLAND, BIG);
    /// <summary>
    /// Called after a county like its neighbours, but the entry passes just "London" and no second
    /// name. The word Middlesex appears in the field alone.
    /// </summary>
    public static readonly Location MIDDLESEX = new("London", Country.ENGLAND, BIG);
    public static readonly Location ESSEX = new("Chelmsford", "Essex", Country.ENGLAND, BIG);
    public static readonly Location SOMERSET = new("Taunton", "Somerset", Country.ENGLAND, BIG);
    /// <summary>
    /// One name serves for the town and the county.
    /// </summary>
    public static readonly Location DURHAM = new("Durham", Country.ENGLAND, BIG);
    public static readonly Location LEICESTER = new("Leicester", Country.ENGLAND, BIG);

    // South Africa, big cities
    public static readonly Location CAPE_TOWN = new("Cape Town", Country.SOUTH_AFRICA, BIG);
    /// <summary>
    /// South Africa has three big cities, CAPE_TOWN, PRETORIA and JOBURG, against 21 regular ones
    /// further down.
    /// </summary>
    public static readonly Location PRETORIA = new("Pretoria", Country.SOUTH_AFRICA, BIG);
    /// <summary>
    /// The field uses the short form, the string the full name.
    /// </summary>
    public static readonly Location JOBURG = new("Johannesburg", Country.SOUTH_AFRICA, BIG);

    // Pakistan, big cities
    public static readonly Location MULTAN = new("Multan", Country.PAKISTAN, BIG);
    /// <summary>
    /// No Pakistani entry, big or regular, has a second name or a sentence.
    /// </summary>
    public static readonly Location KARACHI = new("Karachi", Country.PAKISTAN, BIG);
    public static readonly Location LAHORE = new("Lahore", Country.PAKISTAN, BIG);
    public static readonly Location ISLAMABAD = new("Islamabad", Country.PAKISTAN, BIG);

    // Bangladesh, big cities
    public static readonly Location DHAKA = new("Dhaka", Country.BANGLADESH, BIG);

    // Bangladesh, regular cities
    public static readonly Location CHITTAGONG = new("Chittagong", Country.BANGLADESH, REGULAR);
    /// <summary>
    /// DHAKA is the one big city of Bangladesh; the 23 from CHITTAGONG to RANGAMATI are regular.
    /// </summary>
    public static readonly Location COMILLA = new("Comilla", Country.BANGLADESH, REGULAR);
    public static readonly Location RANGPUR = new("Rangpur", Country.BANGLADESH, REGULAR);
    public static readonly Location RAJSHAHI = new("Rajshahi", Country.BANGLADESH, REGULAR);
    public static readonly Location SYLHET = new("Sylhet", Country.BANGLADESH, REGULAR);
    public static readonly Location KHULNA = new("Khulna", Country.BANGLADESH, REGULAR);
    public static readonly Location MYMENSINGH = new("Mymensingh", Country.BANGLADESH, REGULAR);
    public static readonly Location BARISAL = new("Barisal", Country.BANGLADESH, REGULAR);
    public static readonly Location TONGI = new("Tongi", Country.BANGLADESH, REGULAR);
    public static readonly Location NARAYANGANJ = new("Narayanganj", Country.BANGLADESH, REGULAR);
    public static readonly Location BOGRA = new("Bogra", Country.BANGLADESH, REGULAR);
    /// <summary>
    /// An identifier can't hold the apostrophe, so the field drops it and the string keeps it.
    /// </summary>
    public static readonly Location COXS_BAZAR = new("Cox's Bazar", Country.BANGLADESH, REGULAR);
    public static readonly Location JESSORE = new("Jessore", Country.BANGLADESH, REGULAR);
    public static readonly Location DINAJPUR = new("Dinajpur", Country.BANGLADESH, REGULAR);
    public static readonly Location NOAKHALI = new("Noakhali", Country.BANGLADESH, REGULAR);
    public static readonly Location FARIDPUR = new("Faridpur", Country.BANGLADESH, REGULAR);
    public static readonly Location KUSHTIA = new("Kushtia", Country.BANGLADESH, REGULAR);
    public static readonly Location THAKURGAON = new("Thakurgaon", Country.BANGLADESH, REGULAR);
    public static readonly Location SATKHIRA = new("Satkhira", Country.BANGLADESH, REGULAR);
    public static readonly Location JAMALPUR = new("Jamalpur", Country.BANGLADESH, REGULAR);
    public static readonly Location PATUAKHALI = new("Patuakhali", Country.BANGLADESH, REGULAR);
    public static readonly Location SUNAMGANJ = new("Sunamganj", Country.BANGLADESH, REGULAR);
    public static readonly Location RANGAMATI = new("Rangamati", Country.BANGLADESH, REGULAR);

    // South Africa, regular cities
    public static readonly Location PORT_ELIZABETH = new("Port Elizabeth", Country.SOUTH_AFRICA, REGULAR);
    /// <summary>
    /// The South African list goes on here, apart from its big cities: the blocks are split by size
    /// first, so a country's towns may stand in two places.
    /// </summary>
    public static readonly Location DURBAN = new("Durban", Country.SOUTH_AFRICA, REGULAR);
    public static readonly Location BLOEMFONTEIN = new("Bloemfontein", Country.SOUTH_AFRICA, REGULAR);
    /// <summary>
    /// A South African city, not a part of the London that MIDDLESEX and SURREY stand for.
    /// </summary>
    public static readonly Location EAST_LONDON = new("East London", Country.SOUTH_AFRICA, REGULAR);
    public static readonly Location SOWETO = new("Soweto", Country.SOUTH_AFRICA, REGULAR);
    public static readonly Location PAARL = new("Paarl", Country.SOUTH_AFRICA, REGULAR);
    public static readonly Location UMTATA = new("Umtata", Country.SOUTH_AFRICA, REGULAR);
    /// <summary>
    /// Maseru is the capital of Lesotho, yet the entry belongs to SOUTH_AFRICA. Whatever goes by
    /// country finds it there.
    /// </summary>
    public static readonly Location MASERU = new("Maseru", Country.SOUTH_AFRICA, REGULAR);
    /// <summary>
    /// Like Maseru, a capital beyond the border, that of Botswana, and grouped with SOUTH_AFRICA.
    /// </summary>
    public static readonly Location GABORONE = new("Gaborone", Country.SOUTH_AFRICA, REGULAR);
    public static readonly Location VEREENIGING = new("Vereeniging", Country.SOUTH_AFRICA, REGULAR);
    public static readonly Location MOSSEL_BAY = new("Mossel Bay", Country.SOUTH_AFRICA, REGULAR);
    public static readonly Location KIMBERLEY = new("Kimberley", Country.SOUTH_AFRICA, REGULAR);
    public static readonly Location POTCHEFSTROOM = new("Potchefstroom", Country.SOUTH_AFRICA, REGULAR);
    public static readonly Location POLOKWANE = new("Polokwane", Country.SOUTH_AFRICA, REGULAR);
    public static readonly Location UPINGTON = new("Upington", Country.SOUTH_AFRICA, REGULAR);
    public static readonly Location SPRINGBOK = new("Springbok", Country.SOUTH_AFRICA, REGULAR);
    public static readonly Location BEAUFORT_WEST = new("Beaufort West", Country.SOUTH_AFRICA, REGULAR);
    public static readonly Location WELKOM = new("Welkom", Country.SOUTH_AFRICA, REGULAR);
    public static readonly Location GRAHAMSTOWN = new("Grahamstown", Country.SOUTH_AFRICA, REGULAR);
    public static readonly Location NELSPRUIT = new("Nelspruit", Country.SOUTH_AFRICA, REGULAR);
    public static readonly Location RICHARDS_BAY = new("Richards Bay", Country.SOUTH_AFRICA, REGULAR);

    // Pakistan, regular cities
    public static readonly Location PESHAWAR = new("Peshawar", Country.PAKISTAN, REGULAR);
    public static readonly Location RAWALPINDI = new("Rawalpindi", Country.PAKISTAN, REGULAR);
    public static readonly Location QUETTA = new("Quetta", Country.PAKISTAN, REGULAR);
    public static readonly Location FAISALABAD = new("Faisalabad", Country.PAKISTAN, REGULAR);
    public static readonly Location GUJRANWALA = new("Gujranwala", Country.PAKISTAN, REGULAR);
    /// <summary>
    /// Has the same name as HYDERABAD in India, so a town's name alone doesn't identify it; the
    /// country is needed, too. The suffix is there because two fields of a class can't share an
    /// identifier.
    /// </summary>
    public static readonly Location HYDERABAD_PAK = new("Hyderabad", Country.PAKISTAN, REGULAR);
    public static readonly Location BAHAWALPUR = new("Bahawalpur", Country.PAKISTAN, REGULAR);
    public static readonly Location SARGODHA = new("Sargodha", Country.PAKISTAN, REGULAR);
    public static readonly Location SIALKOT = new("Sialkot", Country.PAKISTAN, REGULAR);
    public static readonly Location SUKKUR = new("Sukkur", Country.PAKISTAN, REGULAR);
    public static readonly Location LARKANA = new("Larkana", Country.PAKISTAN, REGULAR);
    /// <summary>
    /// A Pakistani city, spelled without the second "a" of the Indian state Gujarat.
    /// </summary>
    public static readonly Location GUJRAT = new("Gujrat", Country.PAKISTAN, REGULAR);
    public static readonly Location GWADAR = new("Gwadar", Country.PAKISTAN, REGULAR);
    public static readonly Location ABBOTTABAD = new("Abbottabad", Country.PAKISTAN, REGULAR);
    public static readonly Location TURBAT = new("Turbat", Country.PAKISTAN, REGULAR);
    public static readonly Location KHUZDAR = new("Khuzdar", Country.PAKISTAN, REGULAR);
    public static readonly Location MIRPUR_KHAS = new("Mirpur Khas", Country.PAKISTAN, REGULAR);
    public static readonly Location BANNU = new("Bannu", Country.PAKISTAN, REGULAR);
    public static readonly Location CHITRAL = new("Chitral", Country.PAKISTAN, REGULAR);
    public static readonly Location SAHIWAL = new("Sahiwal", Country.PAKISTAN, REGULAR);

    // England, regular cities
    public static readonly Location CAMBRIDGESHIRE = new("Cambridge", "Cambridgeshire", Country.ENGLAND, REGULAR);
    /// <summary>
    /// As with the big English cities, the county names the field and comes second, the town comes
    /// first.
    /// </summary>
    public static readonly Location NORFOLK = new("Norwich", "Norfolk", Country.ENGLAND, REGULAR);
    /// <summary>
    /// Entered under its own name as a regular city, apart from LANCASHIRE, which stands for
    /// Stretford and is big.
    /// </summary>
    public static readonly Location MANCHESTER = new("Manchester", Country.ENGLAND, REGULAR);
    public static readonly Location DERBYSHIRE = new("Derby", "Derbyshire", Country.ENGLAND, REGULAR);
    /// <summary>
    /// Cardiff is the capital of Wales; the entry counts it under ENGLAND. Unlike most counties
    /// around it, it passes no second name, so "Glamorgan" is found in the field alone.
    /// </summary>
    public static readonly Location GLAMORGAN = new("Cardiff", Country.ENGLAND, REGULAR);
    /// <summary>
    /// The town is a part of London, worded so that it differs from the "London" of MIDDLESEX.
    /// </summary>
    public static readonly Location SURREY = new("South London", "Surrey", Country.ENGLAND, REGULAR);
    public static readonly Location CORNWALL = new("Truro", "Cornwall", Country.ENGLAND, REGULAR);
    public static readonly Location DEVON = new("Exeter", "Devon", Country.ENGLAND, REGULAR);
    public static readonly Location DORSET = new("Dorchester", "Dorset", Country.ENGLAND, REGULAR);
    public static readonly Location SHROPSHIRE = new("Shrewsbury", "Shropshire", Country.ENGLAND, REGULAR);
    /// <summary>
    /// The second name has a space, the field an underscore. Birmingham is found under the region's
    /// name, not its own.
    /// </summary>
    public static readonly Location WEST_MIDLANDS = new("Birmingham", "West Midlands", Country.ENGLAND, REGULAR);
    /// <summary>
    /// Liverpool is likewise found under its county.
    /// </summary>
    public static readonly Location MERSEYSIDE = new("Liverpool", "Merseyside", Country.ENGLAND, REGULAR);
    public static readonly Location KENT = new("Maidstone", "Kent", Country.ENGLAND, REGULAR);
    public static readonly Location SUFFOLK = new("Ipswich", "Suffolk", Country.ENGLAND, REGULAR);

    // Ireland, regular cities
    public static readonly Location DUBLIN = new("Dublin", Country.IRELAND, REGULAR);
    /// <summary>
    /// Ireland has six towns, all regular. There is no big one to find for this country, nor for
    /// Scotland, Zimbabwe, Sri Lanka, New Zealand or Afghanistan.
    /// </summary>
    public static readonly Location LIMERICK = new("Limerick", Country.IRELAND, REGULAR);
    public static readonly Location GALWAY = new("Galway", Country.IRELAND, REGULAR);
    public static readonly Location CORK = new("Cork", Country.IRELAND, REGULAR);
    /// <summary>
    /// Belfast and Derry lie in Northern Ireland and are grouped with IRELAND, as Irish cricket
    /// plays for the whole island.
    /// </summary>
    public static readonly Location BELFAST = new("Belfast", Country.IRELAND, REGULAR);
    public static readonly Location DERRY = new("Derry", Country.IRELAND, REGULAR);

    // Scotland, regular cities
    public static readonly Location EDINBURGH = new("Edinburgh", Country.SCOTLAND, REGULAR);
    /// <summary>
    /// Scotland has two towns, Edinburgh and this one. Code that needs more different towns of one
    /// country than that runs out here.
    /// </summary>
    public static readonly Location GLASGOW = new("Glasgow", Country.SCOTLAND, REGULAR);

    // Zimbabwe, regular cities
    public static readonly Location HARARE = new("Harare", Country.ZIMBABWE, REGULAR);
    /// <summary>
    /// Zimbabwe, too, offers just two.
    /// </summary>
    public static readonly Location BULAWAYO = new("Bulawayo", Country.ZIMBABWE, REGULAR);

    // Sri Lanka, regular cities
    public static readonly Location COLOMBO = new("Colombo", Country.SRI_LANKA, REGULAR);
    /// <summary>
    /// All 24 towns of Sri Lanka are regular, the largest included.
    /// </summary>
    public static readonly Location NEGOMBO = new("Negombo", Country.SRI_LANKA, REGULAR);
    public static readonly Location KANDY = new("Kandy", Country.SRI_LANKA, REGULAR);
    public static readonly Location JAFFNA = new("Jaffna", Country.SRI_LANKA, REGULAR);
    /// <summary>
    /// Written with a full stop after "Mt", which "Mt Cook" in New Zealand doesn't have. A
    /// comparison of names has to use the exact text.
    /// </summary>
    public static readonly Location MT_LAVINIA = new("Mt. Lavinia", Country.SRI_LANKA, REGULAR);
    public static readonly Location GALLE = new("Galle", Country.SRI_LANKA, REGULAR);
    public static readonly Location MORATUWA = new("Moratuwa", Country.SRI_LANKA, REGULAR);
    public static readonly Location TRINCOMALEE = new("Trincomalee", Country.SRI_LANKA, REGULAR);
    public static readonly Location KALMUNAI = new("Kalmunai", Country.SRI_LANKA, REGULAR);
    public static readonly Location VAVUNIYA = new("Vavuniya", Country.SRI_LANKA, REGULAR);
    public static readonly Location RATNAPURA = new("Ratnapura", Country.SRI_LANKA, REGULAR);
    public static readonly Location DAMBULLA = new("Dambulla", Country.SRI_LANKA, REGULAR);
    public static readonly Location ANURADHAPURA = new("Anuradhapura", Country.SRI_LANKA, REGULAR);
    public static readonly Location KURUNEGALA = new("Kurunegala", Country.SRI_LANKA, REGULAR);
    public static readonly Location BADULLA = new("Badulla", Country.SRI_LANKA, REGULAR);
    public static readonly Location HAMBANTOTA = new("Hambantota", Country.SRI_LANKA, REGULAR);
    public static readonly Location BATTICALOA = new("Batticaloa", Country.SRI_LANKA, REGULAR);
    public static readonly Location MATARA = new("Matara", Country.SRI_LANKA, REGULAR);
    public static readonly Location MANNAR = new("Mannar", Country.SRI_LANKA, REGULAR);
    public static readonly Location PUTTALAM = new("Puttalam", Country.SRI_LANKA, REGULAR);
    public static readonly Location MULLAITIVU = new("Mullaitivu", Country.SRI_LANKA, REGULAR);
    /// <summary>
    /// Two words in the string; the field's underscore stands for the space.
    /// </summary>
    public static readonly Location NUWARA_ELIYA = new("Nuwara Eliya", Country.SRI_LANKA, REGULAR);
    public static readonly Location POLONNARUWA = new("Polonnaruwa", Country.SRI_LANKA, REGULAR);
    public static readonly Location MONARAGALA = new("Monaragala", Country.SRI_LANKA, REGULAR);

    // New Zealand, regular cities
    public static readonly Location CHRISTCHURCH = new("Christchurch", Country.NEW_ZEALAND, REGULAR);
    /// <summary>
    /// New Zealand's 24 towns are all regular, the capital among them, so the size isn't a matter
    /// of rank.
    /// </summary>
    public static readonly Location WELLINGTON = new("Wellington", Country.NEW_ZEALAND, REGULAR);
    public static readonly Location AUCKLAND = new("Auckland", Country.NEW_ZEALAND, REGULAR);
    public static readonly Location NAPIER = new("Napier", Country.NEW_ZEALAND, REGULAR);
    public static readonly Location HAMILTON = new("Hamilton", Country.NEW_ZEALAND, REGULAR);
    public static readonly Location TAURANGA = new("Tauranga", Country.NEW_ZEALAND, REGULAR);
    /// <summary>
    /// The second name is a shortened form of the town's own name, neither region nor county.
    /// </summary>
    public static readonly Location LOWER_HUTT = new("Lower Hutt", "Hutt", Country.NEW_ZEALAND, REGULAR);
    public static readonly Location DUNEDIN = new("Dunedin", Country.NEW_ZEALAND, REGULAR);
    /// <summary>
    /// Shortened in the same way, by dropping "North".
    /// </summary>
    public static readonly Location PALMERSTON_NORTH = new("Palmerston North", "Palmerston", Country.NEW_ZEALAND, REGULAR);
    public static readonly Location NEW_PLYMOUTH = new("New Plymouth", Country.NEW_ZEALAND, REGULAR);
    public static readonly Location ROTORUA = new("Rotorua", Country.NEW_ZEALAND, REGULAR);
    public static readonly Location NELSON = new("Nelson", Country.NEW_ZEALAND, REGULAR);
    public static readonly Location GREYMOUTH = new("Greymouth", Country.NEW_ZEALAND, REGULAR);
    /// <summary>
    /// No full stop here, unlike "Mt. Lavinia".
    /// </summary>
    public static readonly Location MT_COOK = new("Mt Cook", Country.NEW_ZEALAND, REGULAR);
    public static readonly Location GISBORNE = new("Gisborne", Country.NEW_ZEALAND, REGULAR);
    public static readonly Location INVERCARGILL = new("Invercargill", Country.NEW_ZEALAND, REGULAR);
    public static readonly Location WHANGAREI = new("Whangarei", Country.NEW_ZEALAND, REGULAR);
    public static readonly Location QUEENSTOWN = new("Queenstown", Country.NEW_ZEALAND, REGULAR);
    public static readonly Location TE_ANAU = new("Te Anau", Country.NEW_ZEALAND, REGULAR);
    public static readonly Location TIMARU = new("Timaru", Country.NEW_ZEALAND, REGULAR);
    public static readonly Location KAIKOURA = new("Kaikoura", Country.NEW_ZEALAND, REGULAR);
    public static readonly Location BLENHEIM = new("Blenheim", Country.NEW_ZEALAND, REGULAR);
    public static readonly Location WHANGANUI = new("Whanganui", Country.NEW_ZEALAND, REGULAR);
    public static readonly Location TAUPO = new("Taupo", Country.NEW_ZEALAND, REGULAR);

    // Australia, regular cities
    public static readonly Location TOWNSVILLE = new("Townsville", Country.AUSTRALIA, REGULAR);
    /// <summary>
    /// The Australian city; no English Newcastle is among the towns.
    /// </summary>
    public static readonly Location NEWCASTLE = new("Newcastle", Country.AUSTRALIA, REGULAR);
    public static readonly Location WOLLONGONG = new("Wollongong", Country.AUSTRALIA, REGULAR);
    public static readonly Location GEELONG = new("Geelong", Country.AUSTRALIA, REGULAR);
    public static readonly Location TOOWOOMBA = new("Toowoomba", Country.AUSTRALIA, REGULAR);
    public static readonly Location ALBANY = new("Albany", Country.AUSTRALIA, REGULAR);
    public static readonly Location MAITLAND = new("Maitland", Country.AUSTRALIA, REGULAR);
    /// <summary>
    /// The second name is an adjective made from the town's, so second names follow no single
    /// pattern: they may be a region, a county, another name, a short form or a word like this.
    /// </summary>
    public static readonly Location SUNSHINE_COAST = new("Sunshine Coast", "Coastal", Country.AUSTRALIA, REGULAR);
    public static readonly Location BALLARAT = new("Ballarat", Country.AUSTRALIA, REGULAR);
    public static readonly Location QUEANBEYAN = new("Queanbeyan", Country.AUSTRALIA, REGULAR);
    public static readonly Location BENDIGO = new("Bendigo", Country.AUSTRALIA, REGULAR);
    public static readonly Location LAUNCESTON = new("Launceston", Country.AUSTRALIA, REGULAR);
    public static readonly Location MACKAY = new("Mackay", Country.AUSTRALIA, REGULAR);
    public static readonly Location ROCKHAMPTON = new("Rockhampton", Country.AUSTRALIA, REGULAR);
    public static readonly Location ALICE_SPRINGS = new("Alice Springs", Country.AUSTRALIA, REGULAR);
    public static readonly Location BROOME = new("Broome", Country.AUSTRALIA, REGULAR);
    public static readonly Location BUNBURY = new("Bunbury", Country.AUSTRALIA, REGULAR);
    public static readonly Location KALGOORLIE = new("Kalgoorlie", Country.AUSTRALIA, REGULAR);
    /// <summary>
    /// "Mount" is written out here, while MT_COOK and MT_LAVINIA have the short form in both field
    /// and string.
    /// </summary>
    public static readonly Location MOUNT_ISA = new("Mount Isa", Country.AUSTRALIA, REGULAR);
    public static readonly Location WAGGA_WAGGA = new("Wagga Wagga", Country.AUSTRALIA, REGULAR);

    // West Indies, big cities
    public static readonly Location BRIDGETOWN = new("Bridgetown", Country.WEST_INDIES, BIG);
    /// <summary>
    /// WEST_INDIES is a cricketing side, not a state: its towns lie in several countries,
    /// Georgetown in Guyana and Kingston in Jamaica.
    /// </summary>
    public static readonly Location GEORGETOWN = new("Georgetown", Country.WEST_INDIES, BIG);
    /// <summary>
    /// One letter away from KINGSTOWN below, which is another town and regular. A slip between the
    /// two compiles.
    /// </summary>
    public static readonly Location KINGSTON = new("Kingston", Country.WEST_INDIES, BIG);
    public static readonly Location PORT_OF_SPAIN = new("Port of Spain", Country.WEST_INDIES, BIG);

    // West Indies, regular cities
    public static readonly Location ANNA_REGINA = new("Anna Regina", Country.WEST_INDIES, REGULAR);
    public static readonly Location ARIMA = new("Arima", Country.WEST_INDIES, REGULAR);
    public static readonly Location BASSETERRE = new("Basseterre", Country.WEST_INDIES, REGULAR);
    public static readonly Location CASTRIES = new("Castries", Country.WEST_INDIES, REGULAR);
    public static readonly Location CHAGUANAS = new("Chaguanas", Country.WEST_INDIES, REGULAR);
    public static readonly Location CHARLESTOWN = new("Charlestown", Country.WEST_INDIES, REGULAR);
    public static readonly Location CORRIVERTON = new("Corriverton", Country.WEST_INDIES, REGULAR);
    /// <summary>
    /// The capital of Saint Vincent, not Jamaica's KINGSTON.
    /// </summary>
    public static readonly Location KINGSTOWN = new("Kingstown", Country.WEST_INDIES, REGULAR);
    public static readonly Location LINDEN = new("Linden", Country.WEST_INDIES, REGULAR);
    public static readonly Location MONTEGO_BAY = new("Montego Bay", Country.WEST_INDIES, REGULAR);
    public static readonly Location NEW_AMSTERDAM = new("New Amsterdam", Country.WEST_INDIES, REGULAR);
    public static readonly Location OCHO_RIOS = new("Ocho Rios", Country.WEST_INDIES, REGULAR);
    public static readonly Location PHILIPSBURG = new("Philipsburg", Country.WEST_INDIES, REGULAR);
    public static readonly Location ROAD_TOWN = new("Road Town", Country.WEST_INDIES, REGULAR);
    public static readonly Location ROSEAU = new("Roseau", Country.WEST_INDIES, REGULAR);
    public static readonly Location SAN_FERNANDO = new("San Fernando", Country.WEST_INDIES, REGULAR);
    /// <summary>
    /// The town on Tobago, not the English one.
    /// </summary>
    public static readonly Location SCARBOROUGH = new("Scarborough", Country.WEST_INDIES, REGULAR);
    public static readonly Location SPANISH_TOWN = new("Spanish Town", Country.WEST_INDIES, REGULAR);
    /// <summary>
    /// Without a full stop after "St", and with an apostrophe that the field has to leave out;
    /// ST_JOHNS follows the same spelling.
    /// </summary>
    public static readonly Location ST_GEORGES = new("St George's", Country.WEST_INDIES, REGULAR);
    public static readonly Location ST_JOHNS = new("St John's", Country.WEST_INDIES, REGULAR);

    // India, regular cities
    public static readonly Location GOA = new("Goa", Country.INDIA, REGULAR);
    /// <summary>
    /// India has the longest list, 10 big and 28 regular towns, 38 in all, while Australia has 30.
    /// </summary>
    public static readonly Location BHOPAL = new("Bhopal", Country.INDIA, REGULAR);
    public static readonly Location LUCKNOW = new("Lucknow", Country.INDIA, REGULAR);
    public static readonly Location PATNA = new("Patna", Country.INDIA, REGULAR);
    public static readonly Location RANCHI = new("Ranchi", Country.INDIA, REGULAR);
    public static readonly Location GWALIOR = new("Gwalior", Country.INDIA, REGULAR);
    /// <summary>
    /// The other way round from most: the field has the short name, which also comes second, and
    /// the full name comes first.
    /// </summary>
    public static readonly Location VIZAG = new("Visakhapatnam", "Vizag", Country.INDIA, REGULAR);
    public static readonly Location INDORE = new("Indore", Country.INDIA, REGULAR);
    /// <summary>
    /// The one regular town with a sentence; the others that have one are big Indian cities.
    /// </summary>
    public static readonly Location AHMEDABAD = new("Ahmedabad", Country.INDIA, REGULAR, "Ahmedabad flies thousands of kites every January.");
    public static readonly Location VARANASI = new("Varanasi", Country.INDIA, REGULAR);
    public static readonly Location MADURAI = new("Madurai", Country.INDIA, REGULAR);
    public static readonly Location CUTTACK = new("Cuttack", Country.INDIA, REGULAR);
    public static readonly Location NAGPUR = new("Nagpur", Country.INDIA, REGULAR);
    public static readonly Location RAIPUR = new("Raipur", Country.INDIA, REGULAR);
    /// <summary>
    /// A clipped form of the name comes second, as in "Hutt" for Lower Hutt.
    /// </summary>
    public static readonly Location BHUBANESWAR = new("Bhubaneswar", "Bhuv", Country.INDIA, REGULAR);
    public static readonly Location DEHRADUN = new("Dehradun", Country.INDIA, REGULAR);
    public static readonly Location LEH = new("Leh", Country.INDIA, REGULAR);
    public static readonly Location KANPUR = new("Kanpur", Country.INDIA, REGULAR);
    public static readonly Location VADODARA = new("Vadodara", Country.INDIA, REGULAR);
    public static readonly Location SURAT = new("Surat", Country.INDIA, REGULAR);
    public static readonly Location GHAZIABAD = new("Ghaziabad", Country.INDIA, REGULAR);
    public static readonly Location LUDHIANA = new("Ludhiana", Country.INDIA, REGULAR);
    public static readonly Location PUDUCHERRY = new("Puducherry", Country.INDIA, REGULAR);
    public static readonly Location JODHPUR = new("Jodhpur", Country.INDIA, REGULAR);
    public static readonly Location SRINAGAR = new("Srinagar", Country.INDIA, REGULAR);
    public static readonly Location SHIMLA = new("Shimla", Country.INDIA, REGULAR);
    public static readonly Location GANDHINAGAR = new("Gandhinagar", Country.INDIA, REGULAR);
    public static readonly Location JAMMU = new("Jammu", Country.INDIA, REGULAR);

    // Afghanistan, regular cities
    public static readonly Location KABUL = new("Kabul", Country.AFGHANISTAN, REGULAR);
    public static readonly Location KANDAHAR = new("Kandahar", Country.AFGHANISTAN, REGULAR);
    /// <summary>
    /// The string has both a hyphen and a space; the field turns each into an underscore, so the
    /// name can't be rebuilt from the field.
    /// </summary>
    public static readonly Location MAZAR_E_SHARIF = new("Mazar-e Sharif", "Mazar", Country.AFGHANISTAN, REGULAR);
    public static readonly Location HERAT = new("Herat", Country.AFGHANISTAN, REGULAR);
    public static readonly Location JALALABAD = new("Jalalabad", Country.AFGHANISTAN, REGULAR);
    public static readonly Location KUNDUZ = new("Kunduz", Country.AFGHANISTAN, REGULAR);
    public static readonly Location GHAZNI = new("Ghazni", Country.AFGHANISTAN, REGULAR);
    public static readonly Location BAGHLAN = new("Baghlan", Country.AFGHANISTAN, REGULAR);
    public static readonly Location KHANABAD = new("Khanabad", Country.AFGHANISTAN, REGULAR);
    public static readonly Location KHULM = new("Khulm", Country.AFGHANISTAN, REGULAR);
    public static readonly Location TALOQAN = new("Taloqan", Country.AFGHANISTAN, REGULAR);
    public static readonly Location ZARANJ = new("Zaranj", Country.AFGHANISTAN, REGULAR);
    public static readonly Location KHOST = new("Khost", Country.AFGHANISTAN, REGULAR);
    public static readonly Location LASHKAR_GAH = new("Lashkar Gah", Country.AFGHANISTAN, REGULAR);
    public static readonly Location BAMYAN = new("Bamyan", Country.AFGHANISTAN, REGULAR);
    public static readonly Location MAYMANA = new("Maymana", Country.AFGHANISTAN, REGULAR);
    public static readonly Location FARAH = new("Farah", Country.AFGHANISTAN, REGULAR);
    public static readonly Location FAYZABAD = new("Fayzabad", Country.AFGHANISTAN, REGULAR);
    /// <summary>
    /// Here both underscores stand for hyphens.
    /// </summary>
    public static readonly Location QALA_I_NAW = new("Qala-i-Naw", Country.AFGHANISTAN, REGULAR);
    public static readonly Location CHAGHCHARAN = new("Chaghcharan", Country.AFGHANISTAN, REGULAR);
    public static readonly Location TARINKOT = new("Tarinkot", Country.AFGHANISTAN, REGULAR);
    public static readonly Location SHEBERGHAN = new("Sheberghan", Country.AFGHANISTAN, REGULAR);
    public static readonly Location GARDEZ = new("Gardez", Country.AFGHANISTAN, REGULAR);
    public static readonly Location ASADABAD = new("Asadabad", Country.AFGHANISTAN, REGULAR);

    /// <summary>
    /// Holds 270 towns, 42 big and 228 regular, in the order of the fields: ADELAIDE is at 0,
    /// MUMBAI at 10, DHAKA at 37. Above the fields it would be filled with nulls, because they
    /// would not be set yet; in another file of the partial class the order of initialisation would
    /// not be defined. The compiler doesn't notice a town that is missing or listed twice. Readonly
    /// protects the reference alone, so code of this class could still replace an element.
    /// </summary>
    private static readonly Location[] all =
    [
        ADELAIDE, HOBART, CANBERRA, PERTH, SYDNEY, BRISBANE, DARWIN, MELBOURNE, GOLD_COAST, CAIRNS, MUMBAI, BANGALORE, CHENNAI, KOLKATA,
        DELHI, CHANDIGARH, JAIPUR, HYDERABAD, PUNE, COCHIN, LANCASHIRE, YORKSHIRE, HAMPSHIRE, NOTTINGHAM, SUSSEX, MIDDLESEX, ESSEX,
        SOMERSET, DURHAM, LEICESTER, CAPE_TOWN, PRETORIA, JOBURG, MULTAN, KARACHI, LAHORE, ISLAMABAD, DHAKA, CHITTAGONG, COMILLA, RANGPUR,
        RAJSHAHI, SYLHET, KHULNA, MYMENSINGH, BARISAL, TONGI, NARAYANGANJ, BOGRA, COXS_BAZAR, JESSORE, DINAJPUR, NOAKHALI, FARIDPUR,
        KUSHTIA, THAKURGAON, SATKHIRA, JAMALPUR, PATUAKHALI, SUNAMGANJ, RANGAMATI, PORT_ELIZABETH, DURBAN, BLOEMFONTEIN, EAST_LONDON,
        SOWETO, PAARL, UMTATA, MASERU, GABORONE, VEREENIGING, MOSSEL_BAY, KIMBERLEY, POTCHEFSTROOM, POLOKWANE, UPINGTON, SPRINGBOK,
        BEAUFORT_WEST, WELKOM, GRAHAMSTOWN, NELSPRUIT, RICHARDS_BAY, PESHAWAR, RAWALPINDI, QUETTA, FAISALABAD, GUJRANWALA, HYDERABAD_PAK,
        BAHAWALPUR, SARGODHA, SIALKOT, SUKKUR, LARKANA, GUJRAT, GWADAR, ABBOTTABAD, TURBAT, KHUZDAR, MIRPUR_KHAS, BANNU, CHITRAL, SAHIWAL,
        CAMBRIDGESHIRE, NORFOLK, MANCHESTER, DERBYSHIRE, GLAMORGAN, SURREY, CORNWALL, DEVON, DORSET, SHROPSHIRE, WEST_MIDLANDS,
        MERSEYSIDE, KENT, SUFFOLK, DUBLIN, LIMERICK, GALWAY, CORK, BELFAST, DERRY, EDINBURGH, GLASGOW, HARARE, BULAWAYO, COLOMBO, NEGOMBO,
        KANDY, JAFFNA, MT_LAVINIA, GALLE, MORATUWA, TRINCOMALEE, KALMUNAI, VAVUNIYA, RATNAPURA, DAMBULLA, ANURADHAPURA, KURUNEGALA,
        BADULLA, HAMBANTOTA, BATTICALOA, MATARA, MANNAR, PUTTALAM, MULLAITIVU, NUWARA_ELIYA, POLONNARUWA, MONARAGALA, CHRISTCHURCH,
        WELLINGTON, AUCKLAND, NAPIER, HAMILTON, TAURANGA, LOWER_HUTT, DUNEDIN, PALMERSTON_NORTH, NEW_PLYMOUTH, ROTORUA, NELSON, GREYMOUTH,
        MT_COOK, GISBORNE, INVERCARGILL, WHANGAREI, QUEENSTOWN, TE_ANAU, TIMARU, KAIKOURA, BLENHEIM, WHANGANUI, TAUPO, TOWNSVILLE,
        NEWCASTLE, WOLLONGONG, GEELONG, TOOWOOMBA, ALBANY, MAITLAND, SUNSHINE_COAST, BALLARAT, QUEANBEYAN, BENDIGO, LAUNCESTON, MACKAY,
        ROCKHAMPTON, ALICE_SPRINGS, BROOME, BUNBURY, KALGOORLIE, MOUNT_ISA, WAGGA_WAGGA, BRIDGETOWN, GEORGETOWN, KINGSTON, PORT_OF_SPAIN,
        ANNA_REGINA, ARIMA, BASSETERRE, CASTRIES, CHAGUANAS, CHARLESTOWN, CORRIVERTON, KINGSTOWN, LINDEN, MONTEGO_BAY, NEW_AMSTERDAM,
        OCHO_RIOS, PHILIPSBURG, ROAD_TOWN, ROSEAU, SAN_FERNANDO, SCARBOROUGH, SPANISH_TOWN, ST_GEORGES, ST_JOHNS, GOA, BHOPAL, LUCKNOW,
        PATNA, RANCHI, GWALIOR, VIZAG, INDORE, AHMEDABAD, VARANASI, MADURAI, CUTTACK, NAGPUR, RAIPUR, BHUBANESWAR, DEHRADUN, LEH, KANPUR,
        VADODARA, SURAT, GHAZIABAD, LUDHIANA, PUDUCHERRY, JODHPUR, SRINAGAR, SHIMLA, GANDHINAGAR, JAMMU, KABUL, KANDAHAR, MAZAR_E_SHARIF,
        HERAT, JALALABAD, KUNDUZ, GHAZNI, BAGHLAN, KHANABAD, KHULM, TALOQAN, ZARANJ, KHOST, LASHKAR_GAH, BAMYAN, MAYMANA, FARAH, FAYZABAD,
        QALA_I_NAW, CHAGHCHARAN, TARINKOT, SHEBERGHAN, GARDEZ, ASADABAD,
    ];
}
