namespace Halvane.Tessaro;

/// <summary>What lies below isn't part of any test.</summary>
public sealed class TessaroIgnore : Behaviour;
