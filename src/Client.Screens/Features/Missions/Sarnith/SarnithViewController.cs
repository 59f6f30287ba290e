using Standard_Assets.Vantro.Shared;

namespace Vantro.Orvex.Missions;

/// <summary>Packs of missions, group by group. Without the module that receives them the player is led there.</summary>
public class SarnithViewController : ViewController<ShopSectionContext>
{
    static readonly int LoadingStatus = NameHash.Of("LoadingStatus");
    static readonly int SarnithUnlocked = NameHash.Of("SarnithUnlocked");
    static readonly int ItemsAvailable = NameHash.Of("ItemsAvailable");

    [Stored] Animator _animator;
    [Stored] SarnithLocaleSettings _sarnithLocaleSettings;
    [Stored] GenericButtonWidget _infoButtonWidget;
    [Stored] GenericButtonWidget _lockedSarnithButtonWidget;
    [Stored] TabBarViewController _sarnithTabBarViewController;
    [Stored] ShopListScrollerViewController _shopListViewController;
    [Stored] TextLocalizer _storeTitleTextLocalizer;
    [Stored] AssetPictureComposer _characterImage;

    protected override void OnDidBindCanvasContext()
    {
        Hear(ref _sarnithTabBarViewController.DidChangeSelectedTabEvent, OnDidChangeSelectedTab);
        _sarnithTabBarViewController.BindDataContext(this, CanvasContext);
    }

    protected override void OnAboutToReleaseCanvasContext() => _sarnithTabBarViewController.ReleaseDataContext();

    protected override void AboutToShow()
    {
        OnClick(_infoButtonWidget, OnInfoButtonPressed);
        OnClick(_lockedSarnithButtonWidget, OnLockedSarnithButtonPressed);
        _sarnithTabBarViewController.TabBar.SelectElement(CanvasContext.SelectedTabIndex);
        _characterImage.Setup([new BackgroundAssetViewerConfig(-1), new ActorAssetViewerConfig(_sarnithLocaleSettings.CharacterArtID)], null);
        SetScreenStateAnimation();
        LoadTab(CanvasContext.SelectedTabIndex);
    }

    protected override void AboutToHide() => _characterImage.ReleaseAsset();

    public static bool IsSarnithUnlocked() => StarbaseManager.Instance != null && StarbaseManager.Instance.GetModuleData(ModuleIDConsts.SarnithModuleID) is { CurrentLevel: > 0 };

    public void LoadTab(int newTabIndex)
    {
        _animator.SetIntegerSafe(LoadingStatus, 0);
        if (CanvasContext.BundleBuckets is not { Count: > 0 } buckets)
        {
            (CanvasContext.SelectedTabIndex, CanvasContext.SelectedBundleBucket) = (0, null);
            UpdateBucketTitle(0);
        }
        else
        {
            var index = newTabIndex >= 0 && newTabIndex < buckets.Count ? newTabIndex : 0;
            (CanvasContext.SelectedTabIndex, CanvasContext.SelectedBundleBucket) = (index, buckets[index]);
            _shopListViewController.RefreshScrollerContents();
            RefreshStoreDisplay(index);
            SetScreenStateAnimation();
        }

        canvasController.RefreshAppearance();
        _animator.SetIntegerSafe(LoadingStatus, 1);
        _animator.SetBoolSafe(ItemsAvailable, true);
    }

    public void RefreshStoreDisplay(int index)
    {
        UpdateBucketTitle(index);
        _sarnithTabBarViewController.TabBar.SelectElement(index);
    }

    public void UpdateBucketTitle(int index)
    {
        if (CanvasContext.BundleBuckets is { } buckets && index < buckets.Count)
            _storeTitleTextLocalizer.SetContext(new LocaleTextContext(buckets[index].Bucket.TransId, "buckets") { OverrideBaseIdentifier = true });
    }

    public void SetScreenStateAnimation() => _animator.SetBoolSafe(SarnithUnlocked, IsSarnithUnlocked());

    void OnDidChangeSelectedTab(int index, object? data)
    {
        if (index != CanvasContext.SelectedTabIndex)
            LoadTab(index);
    }

    void OnInfoButtonPressed() => MessageBox.Show(_sarnithLocaleSettings.InfoMessageContext);

    static void OnLockedSarnithButtonPressed() => SectionID.Starbase_ModuleDetails.Enter(ModuleIDConsts.SarnithModuleID);
}
