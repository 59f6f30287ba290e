using System;
using System.Collections.Generic;
using System.Linq;
using static Vantro.Client.Core.SortingPredicates;

namespace Vantro.Orvex.Drevaner;

/// <summary>The patrons for their screens: who there is, who stays in which seat, and what each of them has been taught.</summary>
public partial class DrevanerManager : MonoSingleton<DrevanerManager>
{
    const string LevelSortId = "officer_level";
    const long EmptyCell = -1;

    [Stored] DrevanerLocaleSettings _localeSettings;

    readonly List<SortFunction> _sortingPredicates = [];
    readonly CostHelperUtility _costUtility;
    DrevanerManagementContext? _commanderManagementSectionContext;
    DrevanerInventorySectionContext? _showcaseSectionContext;
    CachedService<DrevanerService> _drevanerServiceCache;
    CachedService<ResourcesService> _resourcesServiceCache;
    CachedService<BuffService> _buffServiceCache;
    CachedService<InventoryService> _inventoryServiceCache;
    CachedService<ResearchService> _researchServiceCache;
    Officer? _lastCommander;
    IList<EntitySlot>? _entitySlotBuffer;

    static ResearchManager Research => Hub.ResearchManager;

    public DrevanerManager() => _costUtility = new CostHelperUtility(this);

    static List<InventoryItem> AllCommanders => Hub.InventoryManager.GetInventory(InventoryId.Commanders)?.Items.ToList() ?? [];

    protected override void Initialize() =>
        _sortingPredicates.Add(SortFunction.Generate(LevelSortId, OfficerSortByUnlockedStateAscending, OfficerSortByLevelDescending, OfficerSortByRarityAscending,
            OfficerSortByStrengthDescending, OfficerSortByIndexAscending));

    /// <summary>What changed in a frame reaches the screen together.</summary>
    protected override void OnUpdate()
    {
        if (_showcaseSectionContext is not { } context)
            return;
        if (context.SortOptions != null)
            context.SortOptions.TriggerUpdatedStateEvent();
        context.TriggerUpdatedStateEvent();
    }

    public static Officer? FindCommander(long id) => AllCommanders.Find(item => item.Officer?.Id == id)?.Officer;

    /// <summary>Lists the patrons only.</summary>
    public static List<InventoryItem> GetDrevanerItems(Inventory officerInventory) =>
        officerInventory.Items.Where(static item => item.Officer?.Spec.OfficerType == OfficerType.Commander).ToList();

    /// <summary>Everybody, also those who haven't joined. Whoever has a seat comes first.</summary>
    /// <param name="resetAsDefault">Nobody is selected any more.</param>
    public DrevanerManagementContext GetCommanderManagementSectionContext(List<InventoryItem> itemList, bool resetAsDefault)
    {
        if (_commanderManagementSectionContext is not { } context)
        {
            _commanderManagementSectionContext = context = Generate<DrevanerManagementContext>(itemList, _sortingPredicates);
        }
        else if (resetAsDefault)
        {
            Refill(context, itemList);
        }

        context.UpdateInventoryList(AllCommanders, DateTime.MaxValue);
        context.InventoryItemList.ForEach(item => ResolveCommanderSkillTreesReferences(item.Officer));
        var byState = context.InventoryItemList.OrderByDescending(static item => item.Officer.State).ToList();
        context.InventoryItemList.Clear();
        context.InventoryItemList.AddRange(byState);
        return context;
    }

    /// <param name="itemList">In the order in which one pages through them; null for nobody.</param>
    /// <param name="selectedIndex">-1 for nobody.</param>
    public DrevanerInventorySectionContext GetShowcaseSectionContext(List<InventoryItem>? itemList, int selectedIndex)
    {
        if (_showcaseSectionContext is not { } context)
        {
            _showcaseSectionContext = context = Generate<DrevanerInventorySectionContext>(itemList ?? [], null);
        }
        else if (itemList != null)
        {
            // The list may be the context's own, which is cleared first.
            Refill(context, [.. itemList]);
        }
        else
        {
            context.Clear();
        }

        context.InventoryItemList.ForEach(item => ResolveCommanderSkillTreesReferences(item.Officer));
        if (selectedIndex >= 0)
            context.CurrentIndex = selectedIndex;
        return context;
    }

    public static void UpdateSectionContext(DrevanerInventorySectionContext context)
    {
        if (Instance._inventoryServiceCache.Service?.GetInventory(InventoryId.Commanders) is { } inventory)
            context.UpdateInventoryList(GetDrevanerItems(inventory), inventory.ValidUntil);
    }

    /// <param name="commander">Null for the one whose skills were shown last.</param>
    public DrevanerSkillTreesCanvasContext? GetDrevanerSkillTreeCanvasContext(Officer? commander, GenericLoadAndShowUI? popupLoadAndShow)
    {
        _lastCommander = commander ?? _lastCommander ?? AllCommanders.FirstOrDefault()?.Officer;
        if (_lastCommander == null)
            return null;

        var service = _drevanerServiceCache.Required;
        var resources = _resourcesServiceCache.Required;
        return new DrevanerSkillTreesCanvasContext(_lastCommander, [.. service.GetCommanderSkillTrees(_lastCommander)],
            new GenericHudResourcesData(resources.GetHudResourceData(service.GetCommanderSkillResourceIds(_lastCommander)), resources.GetMainHardCurrency()), popupLoadAndShow);
    }

    public List<DrevanerShowcaseSkillTreeContext> GetCommanderShowCaseSkillTreeContexts(Officer commander) =>
        _drevanerServiceCache.Required.GetCommanderSkillTrees(commander).ConvertAll(tree => Summarise(tree, commander.State == OfficerState.Locked));

    /// <summary>How many skills the commander could learn now.</summary>
    public int GetCommanderShowCaseSkillTreeUpgradeableCount(Officer? commander) => commander == null || commander.Spec.OfficerType != OfficerType.Commander || commander.State == OfficerState.Locked
        ? 0
        : _drevanerServiceCache.Required.GetCommanderSkillTrees(commander).Take(DrevanerService.MAX_NUM_COMMANDER_SKILL_TREES).SelectMany(SkillsOf)
            .Count(static skill => CanLearn(skill) && CanPay(skill));

    /// <param name="skillType"><see cref="OfficerSkillType.Unknown"/> for all.</param>
    public List<ResearchProject> GetCommanderSkills(Officer commander, OfficerSkillType skillType) => _drevanerServiceCache.Required.GetCommanderSkillIds(commander)
        .Select(Research.GetResearchProject).OfType<ResearchProject>().Where(skill => skillType == OfficerSkillType.Unknown || skill.SkillType == skillType).ToList();

    /// <summary>Connects a commander with the skills that were taught, and makes them as strong as these.</summary>
    public void ResolveCommanderSkillTreesReferences(Officer? commander)
    {
        if (commander == null)
            return;

        var service = _drevanerServiceCache.Required;
        commander.SetupOfficerResearch(service.GetCommanderSkillTrees(commander), _researchServiceCache.Required);
        commander.OnOfficerSkillUpgraded += service.UpdateOfficerSkillStrength;
        service.UpdateOfficerSkillStrength(commander);
    }

    /// <summary>The seats, in their order.</summary>
    public List<EntitySlot> GetCommanderSlots() =>
        SlotManager.Instance.TryGetEntitySlotsOfType(SlotType.Drevaner, EntityType.Player, ref _entitySlotBuffer!) ? [.. _entitySlotBuffer] : [];

    /// <summary>Places a commander; the seat names them once the server has agreed.</summary>
    public void SlotCommanderInto(long slotId, long commanderId, CallbackContainer<bool> callbacks) =>
        _drevanerServiceCache.Required.RequestUpdateCommanderInSlot(commanderId, slotId, callbacks);

    public static void ClearSlot(EntitySlot entitySlot, Action ifRefused) =>
        SlotManager.Instance.RequestClearEntitySlot(entitySlot, EntityType.Player, new CallbackContainer<bool>(null, _ => ifRefused(), CallbackErrorHandling.HandleError));

    /// <summary>Seconds that somebody who takes the seat has to stay.</summary>
    public int GetDrevanerDuration(SlotSpec slotSpec, int modifierType, IBuffComparer comparer) =>
        (int)Math.Round(_buffServiceCache.Required.GetBuffedTime(slotSpec.DrevanerSlotSpecParams.Cooldown, (ClientModifierType)modifierType, comparer));

    static bool CanLearn(ResearchProject skill) => skill.GetActionStatus(ActionType.Upgrade) is not (ActionStatus.Disabled_Maximum or ActionStatus.Disabled_Requirement);
    static bool CanPay(ResearchProject skill) => skill.GetActionCost(ActionType.Upgrade)?.All(static cost => cost.CanAfford) ?? true;

    /// <summary>Lists the skills of a tree, ready to be asked.</summary>
    static IEnumerable<ResearchProject> SkillsOf(ResearchTreeSpec tree)
    {
        foreach (var skill in Research.GetOrCreateResearchTreeProjects(tree)?.OfType<ResearchProject>() ?? [])
        {
            Research.ResolveReferences(skill);
            yield return skill;
        }
    }

    DrevanerShowcaseSkillTreeContext Summarise(ResearchTreeSpec tree, bool isLocked)
    {
        var summary = new DrevanerShowcaseSkillTreeContext(tree) { Locked = isLocked };
        foreach (var id in tree.Projects.Where(static id => id != EmptyCell))
        {
            if (_drevanerServiceCache.Required.GetCommanderSkillSpecFromResearchId(id) is { } spec)
                summary.CommanderSkillSpecs[id] = spec;
        }

        if (isLocked)
            return summary;

        foreach (var skill in SkillsOf(tree))
        {
            var canLearn = CanLearn(skill);
            summary.RequirementsMet |= canLearn;
            summary.ResourcesMet |= canLearn && CanPay(skill);
            if (skill.Progress.CurrentValue > 0 && skill.IncomingRequirements?.TrueForAll(static requirement => requirement.IsMet) != false)
                summary.CurrentProgress++;
        }

        return summary;
    }

    T Generate<T>(List<InventoryItem> items, IList<SortFunction>? orders) where T : InventorySectionContext, new() =>
        InventorySectionContext.GenerateContext<T>(this, items, orders, _drevanerServiceCache.Required.GetDefaultCurrencies(), null, DateTime.MaxValue);

    void Refill(InventorySectionContext context, List<InventoryItem> items)
    {
        context.Clear();
        context.UpdateInventoryList(items, DateTime.MaxValue);
        context.UpdateResourceList(_drevanerServiceCache.Required.GetDefaultCurrencies(), null);
    }
}
