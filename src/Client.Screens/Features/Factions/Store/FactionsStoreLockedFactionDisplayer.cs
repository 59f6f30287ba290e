using System.Globalization;

namespace Vantro.Orvex.Factions;

/// <summary>Covers a faction that the player hasn't met, and says where to find it.</summary>
public class FactionsStoreLockedFactionDisplayer : Behaviour
{
    static readonly int FactionLocked = NameHash.Of("FactionLocked");

    [Stored] Animator _mainAnimator;
    [Stored] TextLocalizer _undiscoveredFactionTitle;
    [Stored] TextLocalizer _undiscoveredFactionBody;
    [Stored] TextLocalizer _undiscoveredFactionInfoBlurb;
    [Stored] ImageSelector _undiscoveredFactionIcon;

    /// <summary>Gives the icon the faction's colour.</summary>
    [Stored] ColourSelector _undiscoveredFactionColour;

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
