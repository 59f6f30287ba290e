/*
 * Listens for inventory changes and queues a toast for a hull blueprint whose parts are complete;
 * tapping it opens the hull selection. The ids already dealt with are kept as strings in the
 * persistent preferences. That list decides both whether an id is news and whether the player
 * counts as new.
 */
using System.Collections.Generic;
using System.Globalization;
using System.Linq;

namespace Vantro.Orvex.HUD;

/// <summary>The player has all parts of a ship's plan. Each is told once, however often the game starts.</summary>
public class ToastInventoryObserver : ToastObserver
{
    const string s_SeenCompleteBlueprintIDs = "ToastInventoryObserver_SeenCompleteBlueprintIDs";

    CachedService<SpecService> _specs;

    static PersistentPrefsManager Prefs => PersistentPrefsManager.Instance;

    protected override void Listen() => InventoryEvents.InventoryChangedEvent += InventoryChangedEventHandler;

    void InventoryChangedEventHandler(List<InventoryItem> created, List<InventoryItem> dismissed, List<InventoryItem> updated)
    {
        // What every player begins with is no news.
        var isNewPlayer = Prefs.GetStringList(s_SeenCompleteBlueprintIDs, true) is not { Count: > 0 };
        foreach (var item in created.Concat(updated))
        {
            // Lets through new blueprints of hulls other than defenses, once the parts suffice:
            // with 10 needed, a Count of 9 is skipped and 10 goes on.
            if (item is not { ItemType: InventoryItemType.InventoryBlueprint, IsNew: true }
                || _specs.Required.GetBlueprintSpec(item.RefId) is not { OutputType: BlueprintOutputType.BlueprintOutputHull } plan
                || item.Count < plan.PartsNeeded || _specs.Required.GetHull(plan.OutputReference) is not { Type: not HullType.Defense } hull)
                continue;

            // Read afresh for each item, so that ids stored earlier in this loop are found and not
            // overwritten.
            var seen = Prefs.GetStringList(s_SeenCompleteBlueprintIDs, true) ?? [];
            var id = item.RefId.ToString(CultureInfo.InvariantCulture);
            if (seen.Contains(id))
                continue;
            // Stored before the check below, so what a new player starts with is remembered and
            // not told later.
            Prefs.SetStringList(s_SeenCompleteBlueprintIDs, [.. seen, id], true);
            if (isNewPlayer)
                continue;
            EnqueueToast(new Toast(ToastState.Standard, _localeSettings.NewBlueprintUnlockedContext, _localeSettings.NewBlueprintUnlockedIconId, BlueprintToastClicked,
                GameEvents.TOASTS_SHOW_POSITIVE, item, LocaleUtilities.Localize(BattleLogLocaleSettings.With(_localeSettings.HullNameContext, hull.IdRefs.LocaId), false, false))
            {
                UserDataLong = item.RefId
            });
        }
    }

    static void BlueprintToastClicked(Toast toast) => SectionID.ShipConstruction_HullSelection.Enter(toast.UserDataLong);
}
