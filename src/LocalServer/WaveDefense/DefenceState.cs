namespace Orvex.LocalServer.WaveDefense;

/// <summary>As clients count them.</summary>
internal enum DefenceState
{
    None, Forming, Ongoing, Over,
}
