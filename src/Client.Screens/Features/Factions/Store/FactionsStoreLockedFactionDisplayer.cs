using System.Globalization;
using Vantro.Client.Animation;
using Vantro.Client.UI;
using Vantro.Engine;
using Vantro.OrvexServer.Models;

namespace Vantro.Orvex.Factions;

/// <summary>Covers a faction that the player hasn't met, and says where to find it.</summary>
public class FactionsStoreLockedFactionDisplayer : Behaviour
{
    static readonly int FactionLocked = NameHash.Of("FactionLocked");

    [Stored(Optional = true)] Animator? _mainAnimator;
    [Stored(Optional = true)] TextLocalizer? _undiscoveredFactionTitle;
    [Stored(Optional = true)] TextLocalizer? _undiscoveredFactionBody;
    [Stored(Optional = true)] TextLocalizer? _undiscoveredFactionInfoBlurb;
    [Stored(Optional = true)] ImageSelector? _undiscoveredFactionIcon;

    /// <summary>Gives the icon the faction's colour.</summary>
    [Stored(Optional = true)] ColourSelector? _undiscoveredFactionColour;

    public void UpdateFactionLockedScreen(FactionsData faction)
    {
        _mainAnimator.SetBoolSafe(FactionLocked, !faction.Discovered);
        if (faction.RefId is not { } names)
            return;

        foreach (var text in new[] { _undiscoveredFactionTitle, _undiscoveredFactionBody, _undiscoveredFactionInfoBlurb })
        {
            if (text != null)
                text.SetIdentifierParams(names.LocaId);
        }

        if (_undiscoveredFactionIcon != null)
            _undiscoveredFactionIcon.SetIdentifierParams(names.ArtId.ToString(CultureInfo.InvariantCulture));
        if (_undiscoveredFactionColour != null)
            _undiscoveredFactionColour.SetIdentifierParams(names.ArtId);
    }
}
