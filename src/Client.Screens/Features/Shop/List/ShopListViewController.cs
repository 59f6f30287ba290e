/*
 * Runs what surrounds the offers: the animator's sign for a full shelf, the bar of the player's
 * resources, the back button and the message for a failed start. Binding a context sets the sign
 * at once and again whenever the group or the list changes. The resource bar is filled on show and
 * emptied on hide, and a change of resources in between refreshes the whole canvas.
 */
using System;

namespace Vantro.Orvex.Shop;

/// <summary>The screen around a list of offers.</summary>
public class ShopListViewController : ViewController<ShopSectionContext>
{
    /// <summary>Of what lies behind more of them only strips are seen, so it grows dark.</summary>
    const int MostOffersBeforePlace = 3;

    static readonly int s_isFull = NameHash.Of("IsFull");

    [Stored] Animator _animator;

    /// <summary>What the player owns. Left out where the context names what the offers cost.</summary>
    [Stored(Optional = true)] DynamicListContainer? _resourcesHud;
    [Stored] BackButtonViewController _backButton;

    /// <summary>Without words it leaves the error to the screen's tabs.</summary>
    [Stored(Optional = true)] LocaleTextContext? _errorOnSetupTitleContext;
    [Stored(Optional = true)] LocaleTextContext? _errorOnSetupBodyContext;

    protected override void OnEnabled() => Hear(ref ShopEvents.ShopInitialisationSuccessEvent, OnStoreInitialisation);

    protected override void OnDidBindCanvasContext()
    {
        Hear(m_context.DirtyFlagsObservable, ShowPlace, ShopSectionContext.Elements.CurrentGroup | ShopSectionContext.Elements.List);
        // The subscription only tells of later changes, so the first state is set by hand.
        ShowPlace(ShopSectionContext.Elements.Everything);
    }

    protected override void AboutToShow()
    {
        Hear(ref _backButton.OnBackButtonClicked, TellBack);
        if (_resourcesHud != null)
            _resourcesHud.ClearAndGenerateContents(this, PlayerResourcesManager.Instance.GetDefaultHUDResources(false, 0, true));
        Hear(ref ResourcesEvents.ResourcesChangedEvent, ResourcesChangedEventHandler);
    }

    protected override void AboutToHide()
    {
        DownloadCacheManager.ReleasePictures();
        if (_resourcesHud != null)
            _resourcesHud.ClearContents();
    }

    public void ShowShopSetupError(Action onOK)
    {
        // Both texts are needed: if either is missing no message is shown and onOK is never
        // called.
        if (_errorOnSetupTitleContext == null || _errorOnSetupBodyContext == null)
            return;

        var error = MessageBoxContext.Message(_errorOnSetupTitleContext, _errorOnSetupBodyContext);
        (error.TitleDecorMode, error.ButtonColorMode, error.OnSelection) = (MessageBox.TitleDecorMode.Error, MessageBox.ButtonColorMode.Green, _ => onOK());
        MessageBox.Show(error);
    }

    /// <summary>
    /// Posts the tap and nothing more. The back button comes here through TellBack, and the error's
    /// answer through onOK.
    /// </summary>
    public void BackButtonClick() => AnalyticsSystem.PostTap(canvasController.SceneObject.Name, "shop_list_back");

    bool TellBack()
    {
        BackButtonClick();
        return true;
    }

    /// <summary>
    /// Counts the sorted entries anew and doesn't look at the flags: 3 entries give false, 4 give
    /// true.
    /// </summary>
    void ShowPlace(int flags) => _animator.SetBoolSafe(s_isFull, ShopSceneManager.GetSortedBundleContexts(m_context).Count > MostOffersBeforePlace);

    void ResourcesChangedEventHandler(PlayerResources resources) => RefreshResources();

    void RefreshResources() => canvasController.RefreshAppearance();

    void OnStoreInitialisation(bool success)
    {
        if (!success)
            ShowShopSetupError(BackButtonClick);
    }
}
