using System.Collections.Generic;
using System.Linq;

namespace Vantro.Orvex.Shop;

/// <summary>
/// Owns a section of the shop. It prepares the context that all of them share, keeps the player waiting while the store answers, and says what went wrong.
/// </summary>
public abstract class ShopGenericDirector : SectionDirectorLoadAndShow
{
    [Stored(Optional = true)] protected ShopSceneManager? _sceneManager;
    [Stored(Optional = true)] protected BundleDataLocaleSettings? _localeSettings;
    [Stored(Optional = true)] protected MessageBoxContext? _shopErrorTemplate;
    [Stored] protected bool _raiseErrorOnEmptyResponse = true;

    /// <summary>Offers another try. Errors are shown only while there is one.</summary>
    protected MessageBoxContext? _retryContext;

    ScreenManager.Waiting? _waiting;

    protected virtual ShopSectionContext? _shopSectionContext => _context as ShopSectionContext;

    /// <summary>The lock of this section's requests.</summary>
    protected abstract int SemaphoreGameEvent { get; }

    protected ShopSceneManager SceneManager => _sceneManager != null ? _sceneManager : _sceneManager = ShopSceneManager.Instance;
    BundleDataLocaleSettings Texts => _localeSettings != null ? _localeSettings : BundleDataLocaleSettings.SharedSettings;

    protected override void OnEnabled() => Listen();

    protected override void OnDisabled()
    {
        SemaphoreManager.SemaphoreActivatedEvent -= SemaphoreActivatedEvent;
        SemaphoreManager.SemaphoreReleasedEvent -= SemaphoreReleasedEvent;
        SemaphoreManager.SemaphoreTimeoutEvent -= SemaphoreTimeoutEvent;
    }

    /// <summary>The argument is the context itself, or a shelf to open. Everything else leads to what was open last.</summary>
    protected override object? InitializeLocalContext(SectionStorage storage)
    {
        var argument = storage.LastTriggerArgs ?? storage.GetState(MySectionId);
        if (argument is ShopSectionContext given)
            return given;

        var context = SceneManager.GetSharedContext<ShopSectionContext>(MySectionId)!;
        if (argument is BundleGroupConfig group)
        {
            // What lay on another shelf is not to be seen on this one.
            if (context.ShopCategory != group.Category)
                context.PlayerChests = null;
            context.BundleGroup = group;
        }

        context.BundleImpressionsReported.Clear();
        context.BucketImpressionsReported.Clear();
        return context;
    }

    protected override bool OnSectionEnterPrepareActivate(SectionStatus status, SectionStorage storage, ref CheckFeedback answer)
    {
        // A new login has silenced the locks.
        Listen();
        return base.OnSectionEnterPrepareActivate(status, storage, ref answer);
    }

    protected override bool OnSectionEnterCheckReadyToActivate(SectionStatus status, SectionStorage storage, ref CheckFeedback answer)
    {
        var isReady = base.OnSectionEnterCheckReadyToActivate(status, storage, ref answer);
        if (isReady)
            InitShopSortComparer();
        return isReady;
    }

    protected override bool OnSectionExitSleepOrDrop(SectionStatus status, SectionStorage storage, ref CheckFeedback answer)
    {
        if (status.NextSection is not (SectionID.Shop_Reveal or SectionID.Shop_Summary))
            _shopSectionContext?.WelcomeAll();
        return base.OnSectionExitSleepOrDrop(status, storage, ref answer);
    }

    /// <summary>Sorts by the order of the shelf, without what the player isn't to see; one way for each tab.</summary>
    protected void InitShopSortComparer()
    {
        if (_shopSectionContext is not { } context)
            return;

        if (context.SortComparer == null)
            context.SortComparer = SettingsAsset.Create<SortComparer>();
        var comparer = context.SortComparer;
        comparer.ListProcessingOptions = context.ShopCategory == ShopCategory.Factions
            ? CreateFactionProcessingOptions(DataModelSortingPredicates.BundleDataSortBySortOrderAscending)
            : CreateDefaultProcessingOptions(DataModelSortingPredicates.BundleDataSortBySortOrderAscending);
        comparer.SelectedSortDirection = SortDirection.Ascending;
        // Another store may have left it at a tab of its own.
        comparer.SelectedSortingOptionIndex = System.Math.Min(context.SelectedTabIndex, comparer.ListProcessingOptions.Count - 1);
        context.Sort();
    }

    protected List<SortComparer.ProcessingOption> CreateFactionProcessingOptions(System.Comparison<object> standardPredicate) => _shopSectionContext!.Extensions.Factions
        .Select(faction => new SortComparer.ProcessingOption(faction.RefId?.LocaId.ToString() ?? "", DoBundlesMatchCurrentFaction, standardPredicate, faction.RefId?.ArtId.ToString())).ToList();

    protected List<SortComparer.ProcessingOption> CreateDefaultProcessingOptions(System.Comparison<object> standardPredicate) => Enumerable.Range(0, _shopSectionContext!.DataTabs?.Count ?? 1)
        .Select(_ => new SortComparer.ProcessingOption("", AreEssentialRequirementsMet, standardPredicate, null)).ToList();

    protected bool DoBundlesMatchCurrentFaction(object arg) => arg is IFactionBundle offer && _shopSectionContext?.SelectedFactionData is { } faction && offer.FactionsID == faction.ID;

    /// <summary>Some offers are hidden as long as the alliance lacks a service.</summary>
    protected bool AreEssentialRequirementsMet(object arg)
    {
        if (_shopSectionContext == null || arg is not IFactionBundle)
            return false;
        if (arg is not Bundle bundle)
            return true;
        if (bundle.ServiceActiveRequirement is { } active && active.StateIfNotMet == BundleState.Hidden)
            return active.IsMet;
        return bundle.ServiceInactiveRequirement is not { } inactive || inactive.StateIfNotMet != BundleState.Hidden || inactive.IsMet;
    }

    /// <param name="error">Null when the store answered, but not with what was asked.</param>
    protected void RequestShopBundleError(GSError? error)
    {
        if (error == null)
            PopulateAndShowShopBundleError(Texts.ShopBundlesMissingContentTitle, Texts.ShopBundlesMissingContentMessage, null);
        else
            PopulateAndShowShopBundleError(Texts.ShopBundlesNetworkErrorTitle, ShopErrorLocaleSettings.GetStoreErrorContext(error) ?? Texts.ShopBundlesNetworkErrorMessage, error);
    }

    protected void PopulateAndShowShopBundleError(LocaleTextContext title, LocaleTextContext description, GSError? error)
    {
        if (_retryContext == null)
            return;

        (_retryContext.TitleContext, _retryContext.DescriptionContext, _retryContext.ServerError) = (title, description, error);
        _retryContext.ShowInTurn();
    }

    /// <summary>Makes a box whose right button tries again.</summary>
    protected MessageBoxContext MakeRetryBox(System.Action retry)
    {
        var box = SettingsAsset.Create<MessageBoxContext>();
        if (_shopErrorTemplate != null)
            box.Copy(_shopErrorTemplate);
        box.OnSelection = answer =>
        {
            if (answer.IsYes())
                retry();
        };
        return box;
    }

    protected virtual void SemaphoreActivatedEvent(int category, long instance)
    {
        if (category == SemaphoreGameEvent)
            _waiting = ScreenManager.Await(canGiveUp: false);
    }

    protected virtual void SemaphoreReleasedEvent(int category, long instance)
    {
        if (category == SemaphoreGameEvent)
            _waiting?.End();
    }

    protected virtual void SemaphoreTimeoutEvent(int category, long instance)
    {
        if (category != SemaphoreGameEvent)
            return;
        SemaphoreReleasedEvent(category, instance);
        MessageUtility.ShowTimeoutPopUp(null);
    }

    void Listen()
    {
        SemaphoreManager.SemaphoreActivatedEvent += SemaphoreActivatedEvent;
        SemaphoreManager.SemaphoreReleasedEvent += SemaphoreReleasedEvent;
        SemaphoreManager.SemaphoreTimeoutEvent += SemaphoreTimeoutEvent;
    }
}
