/*
 * Hands the current message to the interstitial section and flags each assignment for observers,
 * even of the same message, since the setter doesn't compare.
 */
namespace Vantro.Orvex.Interstitial;

/// <summary>The message that the player is to see.</summary>
public class InterstitialContext : IReactiveObservable
{
    public static class DirtyFlagsConsts
    {
        public const int Message = 1;
    }

    InterstitialMessage? _interstitial;

    public DirtyFlagsObservable DirtyFlagsObservable { get; } = new(true);

    public InterstitialMessage? Interstitial
    {
        get => _interstitial;
        set
        {
            _interstitial = value;
            DirtyFlagsObservable.SetFlag(DirtyFlagsConsts.Message);
        }
    }
}
