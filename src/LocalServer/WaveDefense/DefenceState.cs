namespace Orvex.LocalServer.WaveDefense;

/// <summary>The numbers are those that clients know.</summary>
internal enum DefenceState
{
    None, Forming, Ongoing, Over,
}
