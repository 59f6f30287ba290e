namespace Halvane.Tessaro;

/// <summary>A list whose items tests call by their number.</summary>
public sealed class TessaroCollection : Behaviour;
