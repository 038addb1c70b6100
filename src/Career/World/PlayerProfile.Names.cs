namespace Kestova.Career;

public partial class PlayerProfile
{
    /// <summary>Given names of Sikh players, who are all called Singh.</summary>
    public static readonly List<string> sikhFirstNames =
    [
        "Agamdeep", "Agampreet", "Ajinder", "Aman", "Amandeep", "Amanjeet", "Amanpreet", "Amardeep", "Amrinder", "Anupreet", "Atamveer",
        "Balbir", "Baldev", "Baljeet", "Balvinder", "Balwant", "Barindra", "Bhagwant", "Bhupinder", "Birindar", "Bishanpal", "Brijender",
        "Charandeep", "Charanjeet", "Dalbir", "Daljeet", "Deepinder", "Devendar", "Dharampal", "Dharamveer", "Dharmender", "Dilawar",
        "Dilshad", "Gunbir", "Gurbachan", "Gurbaksh", "Gurcharan", "Gurdas", "Gurdeep", "Gurinder", "Gurjeet", "Gurjinder", "Gurmeet",
        "Gurnam", "Gurpal", "Gurpreet", "Gursharan", "Gurubachan", "Gurucharan", "Gurudas", "Gurudeep", "Gurusharan", "Gurvinder",
        "Happy", "Harbhajan", "Harbinder", "Harendra", "Haricharan", "Harjeet", "Harjeevan", "Harjinder", "Harjyot", "Harmeet", "Harnam",
        "Harpreet", "Himmat", "Inderdeep", "Inderjeet", "Indirjot", "Jagjeet", "Jagmohan", "Jasbir", "Jasdeep", "Jaspal", "Jaspinder",
        "Jasvinder", "Joginder", "Kanwaljeet", "Kartar", "Khushwant", "Kirpal", "Kuldeep", "Kuljeet", "Kulwant", "Kulwinder", "Lakhbir",
        "Lali", "Lucky", "Maan", "Madanapal", "Manajith", "Mandeep", "Mandira", "Maninder", "Manipal", "Manjeet", "Manmeet", "Manmohan",
        "Manpreet", "Mohinder", "Nampreet", "Nanaki", "Narinder", "Navbir", "Navjot", "Pardeep", "Parmeet", "Parminder", "Prakash",
        "Praneeta", "Preet", "Prem", "Raghubir", "Rajbir", "Rajender", "Rajveer", "Rajvinder", "Ranbir", "Ranjit", "Ranveer", "Rasbir",
        "Roopindar", "Sachdev", "Santa", "Sarabjeet", "Satnam", "Satpal", "Satpreet", "Satvinder", "Shamsher", "Sukhbir", "Sukhcharan",
        "Sukhdev", "Sukhinder", "Sukhjot", "Sukhpreet", "Sukhwinder", "Sundar", "Surinder", "Surjit", "Talwinder", "Tanveer", "Tegbir",
        "Tejinder", "Tufan", "Uddam", "Veerindar", "Viraj", "Yashpal", "Zorawar",
    ];
}
