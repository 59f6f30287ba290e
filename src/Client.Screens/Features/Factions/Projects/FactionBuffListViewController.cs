/*
 * Lists the research projects that a faction sells, with a panel that explains one of them.
 * UpdateFactionData fills the local context from the faction's research tree and draws the rows. A
 * row's info button selects its project in that context and raises an event, which brings control
 * to SetInfoPanel. A purchase takes several steps: PurchaseCompletedEventHandler notes the
 * project, UpdateFactionData starts the screen's animation, and TriggerSelectedProjectAnimation
 * scrolls to the row and plays its own. _factionId and _upgradedProjectId carry the state between
 * these calls.
 */
using System.Collections.Generic;
using System.Linq;
using System.Numerics;

namespace Vantro.Orvex.Factions;

/// <summary>The projects of a faction, whose levels are among its wares. One that was just bought is brought into view and lights up.</summary>
public class FactionBuffListViewController : LocalViewController<CanvasContext, FactionStoreBuffsListContext>
{
    const long None = -1;
    const float ScrollSeconds = 0.5f;

    static readonly int DeployPurchase = NameHash.Of("DeployPurchase");
    /// <summary>
    /// Static, so its parameter holds only until the next UpdateFactionData of whichever instance;
    /// the text is localised right after it is set.
    /// </summary>
    static readonly LocaleTextContext _factionNameContext = new("faction_name_{0}", FactionsLocaleSettings.FactionsStaticCategory) { OverrideBaseIdentifier = true };

    [Stored] SceneObject _buffsContainer;
    [Stored] TextLocalizer _buffsHeaderText;
    [Stored(Optional = true)] GenericButtonWidget? _collapseButtonWidget;
    [Stored(Optional = true)] VisibilityController? _listVisibilityController;
    [Stored] Animator _animator;
    [Stored] SelectableList _selectableList;
    [Stored(Optional = true)] SmartScrollerBase? _smartScroller;
    [Stored] TextLocalizer _infoPanelNameText;
    [Stored] TextLocalizer _infoPanelDescriptionText;

    /// <summary>What each level brings, one below the other.</summary>
    [Stored] DynamicListContainer _infoPanelLevelsBonus;
    [Stored] LocalMilitaryMightWidget _currentMilitaryMightWidget;
    [Stored] VisibilityController _infoVisibilityController;
    [Stored(Optional = true)] GenericButtonWidget? _closeInfoButton;
    [Stored] TooltipWidget _tooltipWidget;

    bool _isCollapsed = true;
    /// <summary>
    /// Set once UpdateFactionData has accepted a faction, so that PurchaseCompletedEventHandler can
    /// pass over the bundles of others.
    /// </summary>
    long _factionId = None;

    /// <summary>Bought, but not shown yet.</summary>
    long _upgradedProjectId = None;

    public override void ReleaseDataContext()
    {
        if (m_localContext != null)
            m_localContext.OnInfoPanelRequestedEvent -= SetInfoPanel;
        _infoPanelLevelsBonus.ListInitializedEvent -= NumberLevels;
        base.ReleaseDataContext();
    }

    public void ResolveReferences(ResearchProject project) => Hub.ResearchManager.ResolveReferences(project);

    public void UpdateFactionData(FactionsData? faction)
    {
        // Rows need a discovered faction, a research tree id above 0 and a tree of the
        // FactionStore type. A null faction fails the pattern too, and a single miss empties the
        // list.
        if (faction is not { Discovered: true, Spec.ResearchTreeId: > 0 } || m_localContext == null
            || FactionsStoreViewController.GetResearchTreeSpec(faction.Spec) is not { Type: (int)ResearchTreeType.FactionStore } tree)
        {
            DisableBuffsListContainer();
            return;
        }

        _factionId = faction.ID;
        // Has to precede ShowRows, which reads the project contexts built here.
        m_localContext.UpdateContext(tree);
        m_localContext.OnInfoPanelRequestedEvent += SetInfoPanel;
        _buffsContainer.SetActive(true);
        _factionNameContext.IdentifierParameters = [faction.RefId!.LocaId];
        _buffsHeaderText.SetTextParameters(LocaleUtilities.Localize(_factionNameContext, false, false));

        ShowRows();
        // The next click on the collapse button therefore draws the rows again and calls Show.
        _isCollapsed = true;
        PerformProjectUpgradeAnimation();
    }

    /// <summary>
    /// Forgetting the pending project along with the faction keeps its animation from being started
    /// for the next one.
    /// </summary>
    public void DisableBuffsListContainer()
    {
        _selectableList.ClearContents();
        _buffsContainer.SetActive(false);
        (_factionId, _upgradedProjectId) = (None, None);
    }

    /// <summary>Explains the chosen project, level by level.</summary>
    public void SetInfoPanel(Vector3 position)
    {
        // The event brings only a position, so the project has to be selected in the context
        // beforehand.
        if (m_localContext?.SelectedProject is not { } project)
            return;

        foreach (var text in new[] { _infoPanelNameText, _infoPanelDescriptionText })
        {
            if (text != null)
                text.SetIdentifierParams(project.IdRefs.LocaId);
        }

        _infoPanelLevelsBonus.ListInitializedEvent += NumberLevels;
        // A MaxLevel of 3 gives the levels 1, 2 and 3, with one entry each.
        _infoPanelLevelsBonus.ClearAndGenerateContents(this, Enumerable.Range(1, project.MaxLevel).Select(level => LevelOf(project, level)).ToList());
        // Covers instances that exist already; those made later are numbered through
        // ListInitializedEvent.
        NumberLevels();

        _currentMilitaryMightWidget.SetShown(project.HasMilitaryMightIncrease);
        if (project.HasMilitaryMightIncrease)
            _currentMilitaryMightWidget.Present(this, GetMilitaryMightUpgradeData());
        SetUpTooltip(position);
        _infoVisibilityController.Show();
    }

    public MilitaryMightUpgradeData? GetMilitaryMightUpgradeData() => ResearchProjectUtils.GetMilitaryMightUpgradeData(m_localContext?.SelectedProject);

    public void CloseInfoPanel() => _infoVisibilityController.Hide();

    /// <summary>
    /// Works as a toggle. Clicks during a transition are dropped, so that _isCollapsed doesn't
    /// change while the list is still moving.
    /// </summary>
    public void CollapseBuffList()
    {
        if (_listVisibilityController == null || _listVisibilityController.IsInTransition)
            return;

        if (_isCollapsed)
        {
            ShowRows();
            _listVisibilityController.Show();
        }
        else
            _listVisibilityController.Hide();

        _isCollapsed = !_isCollapsed;
    }

    public void PurchaseCompletedEventHandler(Bundle? bundle)
    {
        // A matching bundle whose first item opens no research sets the field back to None.
        if (bundle != null && bundle.FactionsID == _factionId)
            _upgradedProjectId = GetResearchProjectId(bundle.StaticItems);
    }

    /// <summary>-1 when the first thing opens no research.</summary>
    public static long GetResearchProjectId(List<InventoryItem> items) =>
        items is [{ ItemType: InventoryItemType.InventoryConsumable, ConsumableSpec.ConsumableUnlockSpecParams.ResearchProject: { } research }, ..] ? research.ResearchId : None;

    /// <summary>The screen's animation says when the player looks.</summary>
    public void TriggerSelectedProjectAnimation(HashedGameEvent gameEvent, object? data)
    {
        // The lookup also makes the project the selected one, and gives null if the current tree
        // doesn't hold it.
        if (_upgradedProjectId != None && m_localContext?.GetResearchProject(_upgradedProjectId) is { } row)
        {
            // The row's animation is handed to the scroller as a callback; without a scroller, or
            // if it refuses the scroll, the row lights up at once.
            if (_smartScroller == null || !_smartScroller.TryScrollToElement(row, 0.5f, 0.5f, ScrollSeconds, row.TriggerPurchaseAnimation))
                row.TriggerPurchaseAnimation();
        }

        // Cleared whether or not a row was found, so a later UI_ALERT_APPEAR doesn't play the same
        // purchase again.
        _upgradedProjectId = None;
    }

    public void PerformProjectUpgradeAnimation()
    {
        if (_upgradedProjectId != None)
            _animator.SetTriggerSafe(DeployPurchase);
    }

    protected override void AboutToShow()
    {
        OnClick(_closeInfoButton, CloseInfoPanel);
        OnClick(_collapseButtonWidget, CollapseBuffList);
        Hear(ref ShopEvents.PurchaseCompletedEvent, PurchaseCompletedEventHandler);
        // Subscribed by hand, and so paired with the Unsubscribe in AboutToHide.
        GeneratedGameEvents.GameEvents.UI_ALERT_APPEAR.Subscribe(TriggerSelectedProjectAnimation);
    }

    protected override void AboutToHide()
    {
        _selectableList.ClearContents();
        _infoPanelLevelsBonus.ClearContents();
        GeneratedGameEvents.GameEvents.UI_ALERT_APPEAR.Unsubscribe(TriggerSelectedProjectAnimation);
        _tooltipWidget.Drop();
        // From here until UpdateFactionData accepts a faction again, none counts as listed.
        _factionId = None;
    }

    static BuffUpgradeData LevelOf(ResearchProject project, int level) =>
        new(project.Buffs.FirstOrDefault() ?? new BuffData(0, level, project.MaxLevel), null, project.IsMaxLevel);

    void ShowRows()
    {
        if (m_localContext != null)
            _selectableList.ClearAndGenerateContents(this, m_localContext.FactionResearchProjectContexts);
    }

    void NumberLevels()
    {
        // A null Instances makes the comparison false, so the loop doesn't run. Ranks start at 1:
        // the instance at index 0 gets rank 1.
        for (var i = 0; i < _infoPanelLevelsBonus.Instances?.Count; i++)
        {
            if (_infoPanelLevelsBonus.Instances[i] is not BuffUpgradeWidget level)
                continue;
            level.SetVisualRank(i + 1);
            level.RefreshAppearance();
        }
    }

    void SetUpTooltip(Vector3 position) => _tooltipWidget.Present(this, new TooltipContext(new Vector2(position.X, position.Y), null, null));
}
