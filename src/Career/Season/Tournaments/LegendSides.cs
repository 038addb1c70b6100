namespace Kestova.Career;

public class India2007Legends : LegendaryTeam;
public class SouthAfrica438Legends : LegendaryTeam;
public class India2002NatwestLegends : LegendaryTeam;
public class England2022Legends : LegendaryTeam;
public class Australia2021Legends : LegendaryTeam;
public class India2011ODIWorldCupLegends : LegendaryTeam;
public class England2019ODIWorldCupLegends : LegendaryTeam;
public class Australia2015ODIWorldCupLegends : LegendaryTeam;
