using System.Globalization;

namespace Vantro.Orvex.Factions;

/// <summary>Covers a faction that the player hasn't met, and says where to find it.</summary>
public class FactionsStoreLockedFactionDisplayer : Behaviour
{
    static readonly int FactionLocked = NameHash.Of("FactionLocked");

    [Stored] Animator _mainAnimator = null!;
    [Stored] TextLocalizer _undiscoveredFactionTitle = null!;
    [Stored] TextLocalizer _undiscoveredFactionBody = null!;
    [Stored] TextLocalizer _undiscoveredFactionInfoBlurb = null!;
    [Stored] ImageSelector _undiscoveredFactionIcon = null!;

    /// <summary>Gives the icon the faction's colour.</summary>
    [Stored] ColourSelector _undiscoveredFactionColour = null!;

    public void UpdateFactionLockedScreen(FactionsData faction)
    {
        _mainAnimator.SetBoolSafe(FactionLocked, !faction.Discovered);
        if (faction.RefId is not { } names)
            return;

        _undiscoveredFactionTitle.SetIdentifierParams(names.LocaId);
        _undiscoveredFactionBody.SetIdentifierParams(names.LocaId);
        _undiscoveredFactionInfoBlurb.SetContext(SystemWords.WhereToMeet(faction));
        _undiscoveredFactionIcon.SetIdentifierParams(names.ArtId.ToString(CultureInfo.InvariantCulture));
        _undiscoveredFactionColour.SetIdentifierParams(names.ArtId);
    }
}
