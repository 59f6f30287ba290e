namespace Vantro.Engine.Text;

/// <summary>How a character takes part in ordering text that reads in two directions, under Unicode's own names.</summary>
internal enum BidiClass : byte
{
    L, R, AL,
    EN, ES, ET, AN, CS,
    NSM, BN,
    B, S, WS, ON,
    LRE, LRO, RLE, RLO, PDF,
    LRI, RLI, FSI, PDI,
}
