/*
 * Announces the rise or fall of the player's level with a faction. Both events lead to Tell, which
 * looks up the names of faction and rank and either enqueues a toast or refreshes a matching one
 * that still waits.
 */
#nullable enable
using Vantro.Client.UI;
using Vantro.Orvex.Factions;
using Vantro.OrvexServer.Events;
using Vantro.OrvexServer.Models;
using GameEvents = Vantro.Orvex.GeneratedEvents.GeneratedGameEvents.GameEvents;

namespace Vantro.Orvex.HUD;

/// <summary>A faction thinks better or worse of the player.</summary>
public class ToastFactionsObserver : ToastObserver
{
    protected override void Listen()
    {
        FactionEvents.OnFactionLevelUpEvent += OnFactionLevelUp;
        FactionEvents.OnFactionLevelDownEvent += OnFactionLevelDown;
    }

    protected override void StopListening()
    {
        FactionEvents.OnFactionLevelUpEvent -= OnFactionLevelUp;
        FactionEvents.OnFactionLevelDownEvent -= OnFactionLevelDown;
    }

    void OnFactionLevelUp(long factionId) => Tell(factionId, ToastState.FactionLevelUp, _localeSettings.FactionRisenContext, GameEvents.TOASTS_SHOW_POSITIVE);

    void OnFactionLevelDown(long factionId) => Tell(factionId, ToastState.FactionLevelDown, _localeSettings.FactionFallenContext, GameEvents.TOASTS_SHOW_NEGATIVE);

    void Tell(long factionId, ToastState state, LocaleTextContext change, GameEvents sound)
    {
        // Shows nothing if the faction, its name or its present tier is missing, as the text needs
        // all of them.
        if (!FactionsManager.Instance.TryGetFaction(factionId, out var faction) || faction.RefId is not { } name || faction.CurrentTierSpec?.IdRefs is not { } rank)
            return;
        object[] words = [Named(_localeSettings.FactionNameContext, name.LocaId), Named(_localeSettings.FactionRankContext, rank.LocaId)];
        // If several changes come in a row, a matching toast in the queue gets the latest rank
        // instead of being followed by another.
        EnqueueOrCombineToast(new Toast(state, _localeSettings.FactionStandingContext, _localeSettings.FactionIconId, null, sound, faction, words) { SecondaryTextLocaleTextContext = change },
            waiting => waiting.UpdateToastParameters(words));
    }

    /// <summary>
    /// Works on a copy, so the template in the shared settings keeps its own parameters.
    /// </summary>
    static LocaleTextContext Named(LocaleTextContext template, long id) => new(template) { IdentifierParameters = [id] };
}
