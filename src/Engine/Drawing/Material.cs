namespace Kestova.Engine;

public class Material { }
