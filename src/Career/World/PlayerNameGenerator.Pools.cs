/*
 * Holds the raw material for made-up player names: for each cricketing country or region, one
 * array of first names and one of last names. The arrays are independent, so any first name can
 * meet any last name of the same pair, and their lengths need not match. Weight is expressed only
 * by repetition, which means that removing a duplicate or adding an entry shifts the odds of the
 * whole pool. They are public static arrays, and readonly protects only the reference, so code
 * that sorts or overwrites one changes it for every user in the process.
 */
namespace Kestova.Career;

/// <summary>The pools from which names are drawn. A name that stands in a pool twice comes up twice as often.</summary>
public partial class PlayerNameGenerator
{
    /// <summary>
    /// Rakesh, Kunal, Siddharth, Suresh, Akshay and Anil each stand here twice and so carry double
    /// weight. Near spellings such as Aditya and Aaditya, or Kartik and Karthik, are separate
    /// strings and count as separate names.
    /// </summary>
    public static readonly string[] indianFirstNames =
    [
        "Abhishek", "Aditya", "Amit", "Mahesh", "Rohit", "Yash", "Ankit", "Shyam", "Deepak", "Aryan", "Raj", "Arjun", "Manoj", "Ankur",
        "Akash", "Karan", "Rakesh", "Sam", "Ashish", "Vinay", "Parth", "Mayank", "Vivek", "Aaditya", "Neeraj", "Kumar", "Abhinav",
        "Soham", "Pranav", "Rohan", "Ajith", "Abhi", "Prateek", "Raghav", "Rishabh", "Vaibhav", "Jay", "Kunal", "Vishal", "Vikas",
        "Raju", "Sanjay", "Manish", "Shivam", "Nishant", "Nitin", "Krishna", "Krish", "John", "Anil", "Prince", "Varun", "Anish", "Alok",
        "Abdul", "Sunny", "Siddharth", "Vedant", "Manu", "Mohit", "Arun", "Ajay", "Shashank", "Dhruv", "Anirudh", "Ram", "Sanchit",
        "Gokul", "Anubhav", "Sumit", "Deepro", "Shekhar", "Anurag", "Akshay", "Shaan", "Nikhil", "Kartik", "Girish", "Shail", "Prashant",
        "Sunil", "Pratik", "Deep", "Ramanan", "Aniket", "Jatin", "Dinesh", "Pawan", "Rajeev", "Atul", "Mayur", "Tushar", "Harish",
        "Avinash", "Avi", "Suresh", "Ajeet", "Akshay", "Amar", "Anil", "Ansh", "Arnav", "Ashok", "Bhavesh", "Chaitanya", "Darshan",
        "Dhiraj", "Faizal", "Gaurav", "Gopal", "Harsh", "Hrithik", "Ishan", "Jaideep", "Kamal", "Karthik", "Kunal", "Lokesh", "Madhav",
        "Milind", "Mohan", "Mukesh", "Naresh", "Naveen", "Nitish", "Omkar", "Pradeep", "Prakash", "Rajat", "Rakesh", "Rajesh", "Rishi",
        "Sameer", "Sandeep", "Sarthak", "Shantanu", "Shivansh", "Siddharth", "Suresh", "Tanmay", "Uday", "Vicky", "Vikram", "Vineet",
        "Virendra", "Yuvraj",
    ];

    /// <summary>
    /// No entry repeats, so all weigh the same, though Bhat and Bhatt or Srivastava and Srivastav
    /// are separate slots. Kumar, Arun, Pawan and Sandeep are also in the first-name pool, so two
    /// independent draws can give "Kumar Kumar".
    /// </summary>
    public static readonly string[] indianLastNames =
    [
        "Kumar", "Lal", "Sharma", "Shan", "Jai", "Pal", "Aggarwal", "Raje", "Chande", "Chander", "Nara", "Rai", "Nath", "Goel", "Bhat",
        "Raji", "Anand", "Suri", "Kapoor", "Chandra", "Patel", "Verma", "Malhotra", "Sai", "Engineer", "Arun", "Madan", "Srini",
        "Prasad", "Sara", "Rana", "Raman", "Subram", "Mehta", "Subramani", "Sethi", "Vijaya", "Malik", "Narayan", "Mittal", "Nita",
        "Kishore", "Roy", "Chaudhary", "Charan", "Nigam", "Sen", "Nirmal", "Pawan", "Manohar", "Sahni", "Lalit", "Rajan", "Sehgal",
        "Uddin", "Saini", "Neel", "Jana", "Darsha", "Ranga", "Vish", "Mehra", "Puri", "Muthu", "Gandhi", "Lata", "Chauhan", "Saxena",
        "Swami", "Neela", "Soni", "Dhawan", "Nagpal", "Joshi", "Persaud", "Punj", "Veena", "Mahajan", "Manju", "Dutta", "Sandeep",
        "Narang", "Naran", "Veer", "Tyagi", "Samuel", "Srivastava", "Sudha", "Srivas", "Mati", "Neelam", "Rastogi", "Bhatt", "Rajagopal",
        "Srivastav", "Ganesh", "Jindal",
    ];

    /// <summary>
    /// Shamim, Sharif and Arafat stand twice. Ahmed, Rahman, Ali and Hossain are in the last-name
    /// pool too, so a doubled name such as "Ali Ali" can come from independent draws.
    /// </summary>
    public static readonly string[] bangladeshFirstNames =
    [
        "Mohammad", "Ahmed", "Rahman", "Ali", "Hasan", "Hussain", "Nasir", "Imran", "Farid", "Sajjad", "Kamal", "Amin", "Shafiq",
        "Shahid", "Nasim", "Masud", "Abdul", "Mamun", "Sharif", "Arafat", "Sohail", "Rafiq", "Jahangir", "Rashid", "Shahin", "Jahid",
        "Sabbir", "Mahbub", "Asif", "Ismail", "Shamim", "Khaled", "Faisal", "Ehsan", "Shakil", "Shahed", "Shamim", "Rajib", "Anis",
        "Nazmul", "Shahbaz", "Khairul", "Rashed", "Tarek", "Shuvo", "Mahfuz", "Noman", "Sohel", "Ahsan", "Riaz", "Saidul", "Reza",
        "Wahid", "Tamim", "Shahjalal", "Ahsanul", "Monir", "Zia", "Hossain", "Monjur", "Jubair", "Shohag", "Maruf", "Mizan", "Sadek",
        "Shakhawat", "Tanvir", "Nasrul", "Kamrul", "Raju", "Shahab", "Anwar", "Jahir", "Alamin", "Shubho", "Minhaz", "Shibli", "Mahir",
        "Raisul", "Sharif", "Shakib", "Shahriar", "Arafat", "Aziz", "Saddam", "Shariful", "Emon", "Jahed", "Ruhul", "Shihab", "Sohan",
        "Shorif", "Tanjim", "Shahrukh", "Shahadat", "Shohel", "Shahinur", "Kawsar", "Shakhil", "Arman",
    ];

    /// <summary>
    /// The most heavily weighted pool. Biswas fills 7 of the 98 slots, so with every slot equally
    /// likely it comes up about once in 14 draws, and Chowdhury, with 5 slots, about once in 20. A
    /// name that stands once, such as Das, has 1 chance in 98. Turning this into a set, or calling
    /// Distinct on it, would flatten those odds. Chowdhury, Choudhury and Chowdhuri are different
    /// strings, so their shares do not add up under one spelling.
    /// </summary>
    public static readonly string[] bangladeshLastNames =
    [
        "Ahmed", "Rahman", "Hossain", "Ali", "Khan", "Miah", "Chowdhury", "Islam", "Das", "Biswas", "Sarker", "Barua", "Akter", "Mondal",
        "Bhuiyan", "Kabir", "Choudhury", "Siddiqui", "Haque", "Shah", "Roy", "Bhuiya", "Chowdhuri", "Sikder", "Uddin", "Saha", "Chakma",
        "Chowdhury", "Afridi", "Paul", "Mojumdar", "Bhowmik", "Dewan", "Sultana", "Chakraborty", "Sikdar", "Karmakar", "Kabir", "Biswas",
        "Ali", "Sardar", "Rana", "Bose", "Talukder", "Karim", "Mahmud", "Banik", "Dasgupta", "Borua", "Dutta", "Haque", "Sultana",
        "Bhattacharya", "Bhowmick", "Bhadra", "Biswas", "Khatun", "Sarkar", "Mollah", "Chowdhury", "Biswas", "Begum", "Biswas",
        "Bhuiyan", "Rahman", "Ahmed", "Biswas", "Khan", "Miah", "Chowdhury", "Islam", "Biswas", "Sarker", "Barua", "Akter", "Mondal",
        "Bhuiyan", "Kabir", "Choudhury", "Siddiqui", "Haque", "Shah", "Roy", "Bhuiya", "Chowdhuri", "Sikder", "Uddin", "Saha", "Chakma",
        "Chowdhury", "Afridi", "Paul", "Mojumdar", "Bhowmik", "Dewan", "Sultana", "Chakraborty", "Sikdar",
    ];

    /// <summary>
    /// Faizan stands twice. Mohammad and Muhammad, like Ahmad and Ahmed, are separate entries, so
    /// each spelling has its own share. Malik, Khan, Tariq and Jilani are also last names in the
    /// matching pool, which makes a result like "Khan Khan" possible.
    /// </summary>
    public static readonly string[] pakistanFirstNames =
    [
        "Ali", "Mohammad", "Usman", "Muhammad", "Hamza", "Hassan", "Bilal", "Sunny", "Waqas", "Umair", "Tariq", "Kashif", "Zahid",
        "Salman", "Naeem", "Talha", "Adnan", "Ibrahim", "Yasir", "Saad", "Saif", "Hammad", "Ahmad", "Sheraz", "Sameer", "Irfan", "Zain",
        "Fazal", "Malik", "Tahir", "Ahmed", "Junaid", "Amir", "Sohail", "Hadier", "Asad", "Ismail", "Waseem", "Zeeshan", "Moheem",
        "Farooq", "Shahid", "Usama", "Abdul", "Khan", "Imran", "Farhan", "Subhan", "Faraz", "Babar", "Shehzad", "Javed", "Faizan",
        "Ayan", "Rashid", "James", "Sar", "Jarrar", "Faizan", "Daniyal", "Ghazi", "Zahmah", "Kalimullah", "Hazin", "Ibadshah", "Saleem",
        "Sharif", "Ejaz", "Zuhaib", "Shan", "Asim", "Faiq", "Has", "Tanvir", "Rahim", "Manazar", "Muneeb", "Saady", "Saj", "Sajjad",
        "Jilani", "Foreigner", "Hansraj", "Luqman",
    ];

    /// <summary>
    /// Qureshi fills 2 of the 49 slots, about 4 percent, against about 2 percent for each other
    /// name. The entries form two alphabetical runs, the second starting at Ansari, so the array as
    /// a whole is not sorted and a binary search on it would give wrong answers.
    /// </summary>
    public static readonly string[] pakistanLastNames =
    [
        "Afridi", "Ahmadi", "Arain", "Azizi", "Baloch", "Bhatti", "Butt", "Chandyo", "Chaudhri", "Chodary", "Chouhan", "Hussaini",
        "Jilani", "Jinnah", "Khan", "Khurshid", "Malik", "Orakzai", "Qazi", "Qureshi", "Raja", "Rana", "Reza", "Sabzwari", "Shah",
        "Shamsi", "Siddiqui", "Tiwana", "Yosufzai", "Ansari", "Bajwa", "Cheema", "Dogar", "Gill", "Jamil", "Kazmi", "Khattak", "Mahmood",
        "Mir", "Nadeem", "Niazi", "Qureshi", "Rizvi", "Saeed", "Satti", "Siddique", "Tariq", "Warraich", "Zaman",
    ];

    /// <summary>
    /// Udara, Nuwan and Asela stand twice. Pairs such as Nipun and Nipuna, or Roshan and Roshen,
    /// differ by a letter and are separate names.
    /// </summary>
    public static readonly string[] sriLankanFirstNames =
    [
        "Chanaka", "Prasad", "Kapila", "Mohamed", "Darshana", "Pasindu", "Deshan", "Udara", "Sanjeewa", "Chamara", "Vimukthi", "Nipun",
        "Nishad", "Gayan", "Ruwan", "Amith", "Roshan", "Charith", "Nuwan", "Dinuka", "Heshan", "Prabath", "Asela", "Harsha", "Krishan",
        "Udara", "Eranga", "Ravindu", "Dinesh", "Thilina", "Isuru", "Shanuka", "Nipuna", "Pradeep", "Sajith", "Sampath", "Supun",
        "Nuwan", "Akila", "Milan", "Lakmal", "Gihan", "Thushara", "Damith", "Uditha", "Asela", "Chathura", "Tharindu", "Kasun",
        "Dilshan", "Chathuranga", "Lasith", "Mahesh", "Sandaruwan", "Lakshan", "Mahinda", "Prasanna", "Shehan", "Niroshan", "Sahan",
        "Malinda", "Gayashan", "Lahiru", "Daminda", "Asanka", "Madushanka", "Wasantha", "Harindu", "Devinda", "Amal", "Rukshan",
        "Thushan", "Nimnaka", "Suranga", "Ruvin", "Buddhima", "Yasas", "Roshen", "Thimira", "Kusal", "Chaminda",
    ];

    /// <summary>
    /// De Silva and De Soysa are the only entries in these pools with a space inside. Code that
    /// joins first and last name and later splits at the last space would get "Silva" and push "De"
    /// into the first name, so keep the two parts apart if both are needed. The 34 entries are all
    /// different, giving each 1 chance in 34.
    /// </summary>
    public static readonly string[] sriLankanLastNames =
    [
        "De Silva", "De Soysa", "Fernando", "Gunawardena", "Jayasuriya", "Liyanage", "Perera", "Ranatunga", "Jayakody", "Rajapakse",
        "Rupasinghe", "Singhe", "Sinha", "Weerasinghe", "Dissanayake", "Bandara", "Karunaratne", "Ratnayake", "Amarasinghe", "Mendis",
        "Wickramasinghe", "Wijesekara", "Gunathilaka", "Samaraweera", "Peiris", "Munasinghe", "Pathirana", "Dhanapala",
        "Wickramaarachchi", "Nanayakkara", "Amaraweera", "Abeywardena", "Weerasekera", "Herath",
    ];

    /// <summary>
    /// All 99 entries are different, so each has an equal share. Thomas, Harrison and Ryan also
    /// stand in the last-name pool and can meet themselves there.
    /// </summary>
    public static readonly string[] australianFirstNames =
    [
        "Oliver", "William", "Jack", "Noah", "James", "Thomas", "Lucas", "Isaac", "Ethan", "Alexander", "Jacob", "Lachlan", "Samuel",
        "Harrison", "Joshua", "Henry", "Liam", "Cooper", "Benjamin", "Charlie", "Mason", "Ryan", "Max", "Leo", "Oscar", "Harry", "Levi",
        "Daniel", "Xavier", "Logan", "Hunter", "Jackson", "Archie", "Sebastian", "Hudson", "Jayden", "George", "Elijah", "Joseph",
        "Adam", "Riley", "Edward", "Aiden", "Hugo", "Ashton", "Flynn", "Zachary", "Archer", "Tyler", "Matthew", "Nate", "Lincoln",
        "Luca", "Nicholas", "Jaxon", "Theodore", "Eli", "Patrick", "Beau", "Christian", "Harvey", "Jake", "Finn", "Austin", "Luke",
        "Dylan", "Charles", "Connor", "Jordan", "Gabriel", "Kai", "Muhammad", "Blake", "Dominic", "Chase", "Ali", "Braxton", "Louis",
        "Nathan", "Felix", "John", "Carter", "Angus", "Caleb", "Marcus", "Toby", "Anthony", "Nathaniel", "Hayden", "Jasper", "Arlo",
        "Andrew", "Jonathan", "Owen", "Harley", "Ryder", "Hamish", "Jesse", "Maxwell",
    ];

    /// <summary>
    /// Robinson fills 2 of the 40 slots, or 5 percent, while each other name has 2.5 percent. With
    /// the 99 first names this makes 99 × 40 = 3960 equally likely slot pairs, but only 99 × 39 =
    /// 3861 different full names.
    /// </summary>
    public static readonly string[] australianLastNames =
    [
        "Smith", "Jones", "Williams", "Brown", "Wilson", "Taylor", "Johnson", "White", "Martin", "Anderson", "Thompson", "Nguyen",
        "Turner", "Walker", "Harris", "Lee", "Ryan", "Robinson", "Kelly", "King", "Davis", "Clark", "Hall", "Moore", "Evans", "Robinson",
        "Thomas", "Lewis", "Scott", "Murphy", "Baker", "Allen", "Adams", "Hughes", "Green", "Parker", "Wright", "Murray", "Harrison",
        "Kennedy",
    ];

    /// <summary>
    /// No string repeats, yet Mohammed, Muhammad and Mohammad each hold a slot, as do Finley and
    /// Finlay. A comparison by exact string treats them as different names, so merging spellings
    /// would cut their combined share.
    /// </summary>
    public static readonly string[] englandFirstNames =
    [
        "Harry", "Oliver", "Jack", "Alfie", "Charlie", "Thomas", "Jacob", "James", "Joshua", "William", "Ethan", "George", "Riley",
        "Daniel", "Samuel", "Noah", "Oscar", "Joseph", "Mohammed", "Max", "Dylan", "Muhammad", "Alexander", "Archie", "Benjamin",
        "Lucas", "Leo", "Henry", "Jake", "Logan", "Tyler", "Jayden", "Isaac", "Finley", "Mason", "Ryan", "Harrison", "Adam", "Lewis",
        "Edward", "Luke", "Freddie", "Matthew", "Liam", "Zachary", "Callum", "Sebastian", "Connor", "Jamie", "Theo", "Toby", "Harvey",
        "Michael", "Nathan", "Harley", "Kai", "David", "Aaron", "Alex", "Charles", "Aiden", "Leon", "Mohammad", "Luca", "Tommy",
        "Finlay", "Jenson", "Arthur", "Louis", "Rhys", "Owen", "Reuben", "Ollie", "Louie", "Gabriel", "Bobby", "Cameron", "Dexter",
        "Blake", "Stanley", "Kian", "Evan", "Jude", "Frankie", "Eliot", "Hayden", "Ashton", "Joel", "Caleb", "Bailey", "Elijah",
        "Taylor", "Robert", "Kayden", "Kyle", "Frederick", "Ben", "Reece", "Jackson", "John",
    ];

    /// <summary>
    /// Every entry stands once. Ten of them, among them Taylor, James, Mason and Owen, are first
    /// names in the matching pool as well, so "James James" is a possible result. Code must
    /// therefore not tell a first name from a last name by looking it up in a pool.
    /// </summary>
    public static readonly string[] englandLastNames =
    [
        "Smith", "Jones", "Williams", "Taylor", "Brown", "Davies", "Evans", "Wilson", "Thomas", "Johnson", "Roberts", "Robinson",
        "Thompson", "Wright", "Walker", "White", "Edwards", "Hughes", "Green", "Hall", "Lewis", "Harris", "Clarke", "Patel", "Jackson",
        "Wood", "Turner", "Martin", "Cooper", "Hill", "Ward", "Morris", "Moore", "Clark", "Lee", "King", "Baker", "Harrison", "Morgan",
        "Allen", "James", "Scott", "Phillips", "Watson", "Davis", "Parker", "Price", "Bennett", "Young", "Griffiths", "Mitchell",
        "Kelly", "Cook", "Carter", "Richardson", "Bailey", "Collins", "Bell", "Shaw", "Murphy", "Miller", "Cox", "Richards", "Khan",
        "Marshall", "Anderson", "Simpson", "Ellis", "Adams", "Singh", "Begum", "Wilkinson", "Foster", "Chapman", "Powell", "Webb",
        "Rogers", "Gray", "Mason", "Ali", "Hunt", "Hussain", "Campbell", "Matthews", "Owen", "Palmer", "Holmes", "Mills", "Barnes",
        "Knight", "Lloyd", "Butler", "Russell", "Barker", "Fisher", "Stevens", "Jenkins", "Murray", "Dixon", "Harvey",
    ];

    /// <summary>
    /// Jeandré holds a letter outside ASCII, so the source must keep its encoding and whatever
    /// displays the name needs that glyph. VJ is all capitals: lowering a name and raising only its
    /// first letter would turn it into "Vj". No entry repeats.
    /// </summary>
    public static readonly string[] southafricaFirstNames =
    [
        "Patrick", "Ethan", "Richard", "Emmanuel", "Luke", "Andre", "Emershan", "John", "Daniel", "Joshua", "Matthew", "Christopher",
        "Mpho", "Danny", "Nelson", "Brent", "Spectra", "Jayden", "Lungelo", "Louis", "Pieter", "Jason", "Kim", "Ebrahim", "Shane",
        "Thomas", "Christian", "Stan", "Ryan", "Andrew", "Ashwin", "Ali", "David", "Prince", "Mujahid", "Allan", "Vinesh", "Ferdinand",
        "Brett", "Lawrence", "Armand", "Xavier", "Isaac", "Arnold", "Kopano", "Jeandré", "Yaseen", "Morne", "Dee", "Eugene", "Nicholas",
        "James", "Declan", "Aidan", "Andries", "Phillip", "Johl", "Lourens", "Frank", "Alvin", "Vikash", "Taariq", "VJ", "Wian",
        "Mounir", "Laurent", "Leroux", "Leon", "Dehan", "Wikus", "Ruwaldo", "Divashen", "Kevin", "Tim", "Justin", "Errol", "Eeshaan",
        "Seth", "Michael", "Bayron", "Ola", "Honest", "Coris", "Hendrik", "Taahir", "Johann", "Kiashan", "Evans", "Marno", "Muttaqeen",
    ];

    /// <summary>
    /// The 46 entries are all different, so each has 1 chance in 46, about 2.2 percent. None of
    /// them is in the matching first-name pool, so this pair cannot yield the same word twice.
    /// Smith and Smit are two names, not a repeat.
    /// </summary>
    public static readonly string[] southafricaLastNames =
    [
        "Naidoo", "Govender", "Botha", "Pillay", "Smith", "Pretorius", "Fourie", "Venter", "Nel", "Moodley", "Coetzee", "Jacobs",
        "Kruger", "Smit", "Singh", "Erasmus", "Meyer", "Chetty", "Joubert", "Williams", "Steyn", "Swanepoel", "Viljoen", "Potgieter",
        "Swart", "Louw", "Oosthuizen", "Strydom", "Marais", "Reddy", "Engelbrecht", "Muller", "Barnard", "Adams", "Naicker", "Grobler",
        "Visser", "Khan", "Ferreira", "Prinsloo", "Abrahams", "Pienaar", "Burger", "Jordaan", "Maharaj", "Snyman",
    ];

    /// <summary>
    /// Jay and Jay-Jay are separate entries, so a match on the start of a name would confuse them,
    /// and a check that allows letters only would reject the hyphen. The 70 entries are all
    /// different.
    /// </summary>
    public static readonly string[] westIndiesFirstNames =
    [
        "Chris", "Joel", "Kymani", "Brandon", "Ashani", "Llanzo", "Billy", "Flinn", "Jordon", "Shamar", "Kevaughn", "Ronai", "Anthony",
        "Malique", "Shawn", "Paul", "Mark", "Navaro", "Jevaun", "Jaheim", "Malik", "Kyone", "Johann", "James", "Glenmore", "Yosuke",
        "Akeem", "Jonario", "Jay", "Jumaane", "Bedard", "Sean", "Rashaun", "Kaio", "Malcolm", "John", "Rajae", "Frederick", "Meichel",
        "Jay-Jay", "Tariq", "Elijah", "Asap", "Lennox", "Aleik", "Kaymar", "Joshua", "Julo", "Akiel", "Navauldo", "Shemar", "Jordan",
        "Magyvor", "Raheem", "Joeseph", "Darren", "Kevor", "Chad", "Nicholas", "Kyle", "Kemar", "Rojay", "Antwan", "Alex", "Zane",
        "Renardo", "Tarone", "Calvin", "Sheldon", "Krishane",
    ];

    /// <summary>
    /// The 45 entries are all different and share none with the first-name pool, so the pair gives
    /// 70 × 45 = 3150 distinct full names. In a large group of players, repeated full names are
    /// therefore still to be expected.
    /// </summary>
    public static readonly string[] westIndiesLastNames =
    [
        "Williams", "Smith", "Johnson", "Thompson", "Clarke", "Reid", "Gordon", "Grant", "Thomas", "Robinson", "Henry", "Edwards",
        "Lewis", "Wright", "Davis", "Anderson", "Francis", "Stewart", "Walker", "Wilson", "Miller", "Morgan", "Bailey", "Richards",
        "Taylor", "Jones", "Powell", "Palmer", "McKenzie", "Samuels", "Jackson", "Watson", "Bennett", "Daley", "Lawrence", "Hall",
        "Hamilton", "Graham", "Gayle", "Scott", "Morris", "Barrett", "Dixon", "Whyte", "Simpson",
    ];

    /// <summary>
    /// The names in O’ use the curly apostrophe U+2019, not the straight one on the keyboard. An
    /// ordinal search for "O'Brien" typed with a straight apostrophe finds nothing, and new entries
    /// should use the same character. Capitals inside names such as McCarthy and MacNamara are part
    /// of the data and would be lost by simple recasing. Here the last names come before the first
    /// names, unlike in the other pairs; both are string arrays, so the compiler would not notice
    /// if they were swapped.
    /// </summary>
    public static readonly string[] irishLastNames =
    [
        "Murphy", "Kelly", "O’Sullivan", "Walsh", "Smith", "O’Brien", "Byrne", "Ryan", "O’Connor", "O’Neill", "O’Reilly", "Doyle",
        "McCarthy", "Gallagher", "O’Doherty", "Kennedy", "Lynch", "Murray", "Quinn", "Moore", "McLoughlin", "O’Carroll", "Connolly",
        "Daly", "O’Connell", "Wilson", "Dunne", "Brennan", "Burke", "Collins", "Campbell", "Clarke", "Johnston", "Hughes", "O’Farrell",
        "Fitzgerald", "Brown", "Martin", "Maguire", "Nolan", "Flynn", "Thompson", "O’Callaghan", "O’Donnell", "Duffy", "O’Mahony",
        "Boyle", "Healy", "O’Shea", "White", "Sweeney", "Hayes", "Kavanagh", "Power", "McGrath", "Moran", "Brady", "Stewart", "Casey",
        "Foley", "Fitzpatrick", "O’Leary", "McDonnell", "MacMahon", "Donnelly", "Regan", "Donovan", "Burns", "Flanagan", "Mullan",
        "Barry", "Kane", "Robinson", "Cunningham", "Griffin", "Kenny", "Sheehan", "Ward", "Whelan", "Lyons", "Reid", "Graham", "Higgins",
        "Cullen", "Keane", "King", "Maher", "MacKenna", "Bell", "Scott", "Hogan", "O’Keeffe", "Magee", "MacNamara", "MacDonald",
        "MacDermott", "Molony", "O’Rourke", "Buckley", "O’Dwyer",
    ];

    /// <summary>
    /// Names such as Oisin and Padraig are written here without accents, so a search must use the
    /// plain letters. Darragh and Daragh, or Killian and Cillian, each hold their own slot. Ryan,
    /// Martin, Scott and Barry are last names in the matching pool as well.
    /// </summary>
    public static readonly string[] irishFirstNames =
    [
        "Conor", "Sean", "Jack", "James", "Adam", "Michael", "David", "Aaron", "Daniel", "Dylan", "Shane", "Cian", "Ryan", "Luke",
        "John", "Eoin", "Mark", "Patrick", "Thomas", "Jordan", "Liam", "Jamie", "Stephen", "Matthew", "Oisin", "Nathan", "Robert",
        "Andrew", "Darragh", "Ciaran", "Joseph", "Dean", "Kevin", "Evan", "Jason", "Brian", "Niall", "Ben", "Paul", "Christopher",
        "Eoghan", "Cathal", "Ross", "Joshua", "Ronan", "Lee", "Darren", "Peter", "Craig", "William", "Jake", "Anthony", "Alan", "Colm",
        "Cormac", "Samuel", "Alex", "Gavin", "Killian", "Kyle", "Cillian", "Padraig", "Richard", "Ian", "Martin", "Rory", "Brandon",
        "Alexander", "Aidan", "Harry", "Karl", "Gary", "Kieran", "Keith", "Benjamin", "Ethan", "Leon", "Philip", "Callum", "Colin",
        "Edward", "Gerard", "Scott", "Brendan", "Owen", "Dillon", "Jonathan", "Sam", "Barry", "Eric", "Shaun", "Daragh", "Donal",
        "Diarmuid", "Lorcan", "Tadhg", "Cameron", "Fionn", "Neil", "Reece",
    ];

    /// <summary>
    /// Exactly 100 entries with none repeated, so each slot is worth 1 percent; adding one more
    /// would bring every share just below that. Luca and Luka, and Theo and Theodore, count as
    /// separate names.
    /// </summary>
    public static readonly string[] nzFirstNames =
    [
        "Oliver", "Noah", "Leo", "Jack", "Lucas", "George", "William", "James", "Thomas", "Charlie", "Arlo", "Hunter", "Liam", "Mason",
        "Theodore", "Oscar", "Ethan", "Elihjah", "Lachlan", "Henry", "Max", "Hudson", "Cooper", "Alexander", "Luca", "Jackson", "Jacob",
        "Carter", "Benjamin", "Levi", "Archie", "Finn", "Harrison", "Joshua", "Arthur", "Isaac", "Samuel", "Harry", "Beau", "Hugo",
        "Lincoln", "Ryan", "Caleb", "Theo", "Eli", "Asher", "Felix", "Daniel", "Luke", "Logan", "Archer", "Ezra", "Riley", "Joseph",
        "Blake", "Harvey", "Jaxon", "Grayson", "Xavier", "John", "Louie", "Jayden", "Jasper", "Austin", "Braxton", "Toby", "Connor",
        "Ryder", "Mattew", "Nathan", "Roman", "Sebastian", "Angus", "Jordan", "Louis", "Edward", "Tyler", "Adam", "Ashton", "Luka",
        "Zion", "Wyatt", "Charles", "Bodhi", "Isaiah", "Ezekiel", "Dylan", "Aiden", "Michael", "Zachary", "Micah", "Harley", "Flynn",
        "Phoenix", "Reuben", "Gabriel", "Elliot", "Nikau", "Leon", "David",
    ];

    /// <summary>
    /// The 99 entries are all different, including close pairs such as McDonald and MacDonald,
    /// Thompson and Thomson, or Johnson and Johnston. Ten of them, from Thomas and Cooper to Harvey
    /// and Hunter, are also first names in the matching pool. Of the 100 × 99 = 9900 pairs, 10
    /// therefore repeat one word, which is 1 draw in 990.
    /// </summary>
    public static readonly string[] nzLastNames =
    [
        "Smith", "Williams", "Jones", "Brown", "Taylor", "Wilson", "Scott", "Anderson", "Young", "Singh", "Thompson", "King", "Walker",
        "Harris", "White", "Lee", "Robinson", "Edwards", "Johnson", "Stewart", "Davis", "Robertson", "Mitchell", "Johnston", "Martin",
        "Thomas", "Watson", "Turner", "Simpson", "Morgan", "Cooper", "Clark", "Phillips", "Murray", "Reid", "Miller", "Jackson",
        "Campbell", "McDonald", "Moore", "Hill", "Clarke", "Baker", "Gray", "Thomson", "Evans", "McKenzie", "Ward", "Roberts", "McLean",
        "Parker", "MacDonald", "Marshall", "Morris", "Davies", "Grant", "Wright", "Bell", "Green", "Hughes", "Allen", "Henderson",
        "Kelly", "Carter", "Shaw", "Bennett", "Hall", "Ross", "Russell", "Lewis", "Cook", "Collins", "James", "Sutherland", "Gibson",
        "Fraser", "Duncan", "Wallace", "Graham", "Wood", "Paterson", "Cameron", "Hunt", "Sinclair", "Stevenson", "McKay", "Harrison",
        "Murphy", "Mason", "Adams", "Wells", "Gordon", "Bailey", "Ryan", "Black", "Stevens", "Harvey", "Kennedy", "Hunter",
    ];
}
