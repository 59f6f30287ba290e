using System;
using System.Collections;
using System.Collections.Generic;
using System.Linq;
using Utils = Vantro.Client.Sections.Utils;

namespace Vantro.Orvex.Shop;

/// <summary>Crates arrive as news of the server, whoever paid them: they are shown as soon as the player can look.</summary>
public partial class ShopSceneManager
{
    const string ShownCratesKey = "shown_crates";
    const int RememberedCrates = 20;

    /// <summary>The server repeats its news until it is sure that they have arrived.</summary>
    readonly HashSet<string> _knownCrates = [];

    CachedService<InventoryService> _inventoryServiceCache;
    int _waitingNews;

    /// <summary>Presents come next, unless a mission has news: whoever wants to talk lets the player see them first.</summary>
    public bool IsPresentDue => _waitingNews > 0 && !MissionManager.Instance.HasMissionNotification;

    static string[] ShownCrates => Preferences.GetText(ShownCratesKey).Split(' ', StringSplitOptions.RemoveEmptyEntries);

    void NotificationsChangedEvent(NotificationProducerType type)
    {
        if (type != NotificationProducerType.PlatformChest)
            return;

        var news = NotificationManager.Instance.GetNotifications(type).FindAll(crates => crates.Uuid == "" || !ShownCrates.Contains(crates.Uuid) && _knownCrates.Add(crates.Uuid));
        if (news.Count > 0)
            StartRoutine(HandleNotification(news));
    }

    /// <summary>Waits until the player can look at something new. Nobody begins to talk before that.</summary>
    IEnumerator AwaitTurn()
    {
        _waitingNews++;
        while (!CanShowRewardPopup())
            yield return null;
        _waitingNews--;
    }

    IEnumerator HandleNotification(List<Notification> notifications)
    {
        yield return AwaitTurn();

        // One thing may come out of several crates: each shows how many there were by then.
        var counts = new Dictionary<(InventoryItemType, long), LerpableProgressData>();
        var lists = notifications.SelectMany(static notification => notification.PlatformChestParams?.ChestsContents ?? [])
            .Select(chest => MakeModels(chest.InventoryItems, counts)).ToList();
        lists.Reverse();
        ReleasePurchase();

        // Presents can't be had once more, and don't fly to a card. Nor does what was bought a while ago, when the player looks at another offer by now.
        if (MainContext.TargetBundle?.BundleId != _ordered)
            MainContext.TargetBundle = null;
        _ordered = null;
        if (lists.Count > 0)
            TriggerOpenSectionChange(lists, false);

        // What the player hasn't seen when the game or the connection ends is shown at the next start.
        while (Sections.IsSectionChangeInProgress || Sections.CurrentSection is SectionID.Shop_Reveal or SectionID.Shop_Summary)
            yield return null;
        if (Utils.IsAppInitSection(Sections.CurrentSection))
            yield break;
        Preferences.SetText(ShownCratesKey, string.Join(' ', ShownCrates.Concat(notifications.Select(static crates => crates.Uuid)).TakeLast(RememberedCrates)));
    }

    /// <summary>Not over other rewards or in place of crates that are still closed, nor before a mission has had its say, nor under a talk, a message or a question, nor while the player writes.</summary>
    bool CanShowRewardPopup()
    {
        var sections = Sections;
        if (!_isGameSessionStarted || TextInput.IsActive || MessageBox.IsMessageBoxVisible || CanvasPackage.SchemaRenderApi?.IsCanvasOpen == true
            || sections.IsSectionChangeInProgress || Utils.IsAppInitSection(sections.CurrentSection) || UIManager.IsSomethingShown)
            return false;

        return sections.CurrentSection switch
        {
            SectionID.Shop_Reveal => false,
            SectionID.Shop_Summary => _ordered != null || sections.PreviousSection == SectionID.Shop_Reveal && MainContext.AllItemsList is not { Count: > 0 },
            var section when SectionSceneChangeController.IsNavigationSection(section) || SectionSceneChangeController.IsStarbaseSection(section) =>
                MissionManager.Instance is { HasMissionNotification: false, IsSpeaking: false },
            _ => true
        };
    }

    List<InventoryItem> MakeModels(IEnumerable<InventoryItem> items, Dictionary<(InventoryItemType, long), LerpableProgressData> counts)
    {
        var models = new List<InventoryItem>();
        foreach (var item in items)
        {
            if (Inventory.GenerateInventoryModel(item) is not { } model)
                continue;
            Inventory.ResolveReference(model, CountUp(item, counts));
            if (model.SourceItem is { } source)
                Inventory.ResolveReference(source, CountUp(source, counts));
            if (models.Find(model.IsMergeableForSummaryScreen) is { } same)
                same.FlattenIntoItem(model);
            else
                models.Add(model);
        }

        return models;
    }

    /// <summary>Counts how much the player has with this item; the previous value is what was there before.</summary>
    LerpableProgressData CountUp(InventoryItem item, Dictionary<(InventoryItemType, long), LerpableProgressData> counts)
    {
        if (!counts.TryGetValue((item.ItemType, item.ID), out var count))
            counts.Add((item.ItemType, item.ID), count = new LerpableProgressData(GetPreviousCount(item)));
        count.CurrentValue += item.Amount;
        return count;
    }

    IProgressData GetPreviousCount(InventoryItem item)
    {
        var inventory = _inventoryServiceCache.Required;
        if (inventory.TryGetSnapshotItem(item.ItemType, item.ID, out var before))
            return before.TryGetProgress(InventoryItemViewState.Owned, out var owned) ? owned : ProgressData.Zero;

        InventoryId? holder = item.ItemType switch
        {
            InventoryItemType.InventoryOfficerShard => InventoryId.Officers,
            InventoryItemType.InventoryForbiddenTechShard => InventoryId.ForbiddenTech,
            _ => null
        };
        return holder != null && inventory.GetInventory(holder.Value)?.Items.Any(held => held.ID == item.ID) == true
            ? new ProgressData(item.MetadataParams?.PreviousCount ?? 0, 0)
            : ProgressData.Zero;
    }
}
