/*
 * Runs the life of one object viewer panel, from waiting for data to letting go of its picture.
 * Binding a context calls ValidateContextData, and Show goes ahead once the context is Verified;
 * until then it listens for the data state and is called again from there. Showing ends with
 * DisplayAsset, which loads the panel's picture, falls back to a general one on failure, and tells
 * Parent when there is nothing more to wait for. Hide undoes this and calls Clear last.
 * CanvasContext, CanvasController and Parent are set from outside and have to be there before the
 * panel starts or shows.
 */
using static Vantro.Orvex.Navigation.NavigationInteractionUIContext;

namespace Vantro.Orvex.ObjectViewer;

/// <summary>
/// Base of the object viewer's panels. It comes when its data is sure, goes with the choice, brings a picture of the thing, and hears
/// when the player chooses another fleet.
/// </summary>
public abstract class ObjectViewerBaseWidget : Widget<NavigationInteractionUIContext>
{
    /// <summary>
    /// Shown when the panel's own picture fails to load.
    /// </summary>
    const long FallbackPicture = -962907922;

    static readonly int ShowInfoParam = NameHash.Of("Info.ShowTrigger");
    static readonly int HideInfoParam = NameHash.Of("Info.HideTrigger");
    static readonly int InfoButtonActiveParam = NameHash.Of("InfoButtonActive");

    [Stored] protected Animator _animator;
    [Stored(Optional = true)] GenericButtonWidget? _infoButton;
    [Stored(Optional = true)] ObjectViewerInfoWidget? _infoWidget;
    [Stored(Optional = true)] GenericButtonWidget? _closeInfoButton;
    [Stored] VisibilityController _visibilityController;

    /// <summary>A picture of the thing. Panels without one say more by other means.</summary>
    [Stored(Optional = true)] RawImage? _assetViewerImage;

    readonly AnimatorParameterInfo _extendedUIAniamotorParameterInfo = new("Extension");
    protected CoursePromptPopupWidget? _tollPathPopupWidget;
    protected Animator? _canvasAnimator;
    /// <summary>
    /// True while Show brings the panel in. DidHideEventHandler then ignores hide events, which
    /// would otherwise switch off the panel that is just appearing.
    /// </summary>
    bool _showInProgress;
    bool _isInfoShown;
    AssetViewerPromise? _activeViewerPromise;
    /// <summary>
    /// Tells a failed load whether there is still something to try: false leads to the fallback
    /// picture, true ends the attempts.
    /// </summary>
    bool _usingFallbackAssetViewer;

    /// <summary>
    /// Read in OnStarted, so it has to be set before that for the panel to hear that the canvas was
    /// hidden.
    /// </summary>
    public CanvasController CanvasController { get; set; } = null!;
    public NavigationInteractionUIContext CanvasContext { get; set; } = null!;
    public ParentObjectViewerViewController Parent { get; set; } = null!;
    protected static FleetsManager Fleets => FleetsManager.Instance;
    protected static DeploymentManager Deployments => DeploymentManager.Instance;
    protected static GameWorldManager World => GameWorldManager.Instance;
    protected static ScanningManager Scanning => ScanningManager.Instance;
    protected static SpecManager Specs => SpecManager.Instance;
    protected static ArmadaManager Armadas => ArmadaManager.Instance;
    static HUDManager Hud => Hub.HudManager;
    public CoursePromptPopupWidget TollPathPopupWidget { set => _tollPathPopupWidget = value; }

    public bool IsInfoShown
    {
        get => _isInfoShown;
        set
        {
            if (_isInfoShown == value)
                return;

            _isInfoShown = value;
            // Clears the opposite trigger first. One that the animator hasn't used yet could
            // otherwise fire later and undo the new state.
            _animator.ResetTriggerSafe(value ? HideInfoParam : ShowInfoParam);
            _animator.SetTriggerSafe(value ? ShowInfoParam : HideInfoParam);
            InfoStateChanged();
        }
    }

    protected override void OnStarted()
    {
        // The panel's own controller reports when the panel is gone; the canvas controller reports
        // when the whole screen is.
        _visibilityController.DidHideEvent += DidHideEventHandler;
        if (CanvasController != null)
            CanvasController.DidHideEvent += DidHideCanvasEventHandler;
    }

    /// <summary>Shows the panel now, or as soon as its data is sure. What it hears from then on with <c>Hear</c> and <c>OnClick</c> ends when it hides.</summary>
    public virtual void Show()
    {
        if (CanvasContext.ContextDataState != DataState.Verified)
        {
            // Nothing is registered or drawn yet. The data state handler calls Show again when the
            // state becomes Verified.
            WaitForData();
            return;
        }

        _showInProgress = true;
        OnClick(_infoButton, OnInfoClick);
        OnClick(_closeInfoButton, OnCloseInfoClick);
        Hear(ref FleetsManager.DidSelectPlayerFleetEvent, OnPlayerFleetSelectionChanged);

        // A panel that is there comes in once more.
        _visibilityController.Force = true;
        _visibilityController.Show();
        _visibilityController.Force = false;
        SetFleetbarToggleEnabled(true);
        _showInProgress = false;
        // Comes last, because without a picture it reports completion to Parent at once, and by
        // then the panel should be on its way in.
        DisplayAsset();
    }

    public virtual void Hide(bool instant)
    {
        ForgetContext();
        // Goes through the property, so that the animator and InfoStateChanged follow. Nothing
        // happens if the info was closed already.
        IsInfoShown = false;
        // Ends a wait that is still open, so that data arriving later doesn't bring back a hidden
        // panel.
        CanvasContext.DataStateChanged -= CanvasContextDataStateChanged;
        DisposeActiveViewerAsset();
        _visibilityController.Hide(instant);
        // While Parent is still showing, another panel may be taking over, and the fleet bar stays
        // open for it.
        if (!Parent.IsShowing)
            SetFleetbarToggleEnabled(false);
        Clear();
    }

    /// <summary>Closes them, for its own button.</summary>
    public void Close() => HideAllViewers();

    /// <summary>The chosen fleet is in another state.</summary>
    public abstract void FleetStateChanged();

    public virtual void ReleaseResources(bool force)
    {
        ExtendObjectViewerUI(false);
        DisposeActiveViewerAsset();
    }

    public void SetCanvasAnimator(Animator animator)
    {
        _canvasAnimator = animator;
        ResetCanvasAnimator();
    }

    /// <summary>The screen was closed: the next time the panel comes in from the beginning.</summary>
    public void ResetVisibilityController()
    {
        _visibilityController.OverrideState(VisibilityState.Hidden);
        SceneObject.SetActive(false);
    }

    protected override void OnDidBindContext()
    {
        // A new thing gets its own picture tried first, even if the last one ended with the
        // fallback.
        _usingFallbackAssetViewer = false;
        ValidateContextData();
    }

    /// <summary>A panel that has to ask the server first says <see cref="DataState.Verifying"/> here.</summary>
    protected virtual void ValidateContextData() => CanvasContext.ContextDataState = DataState.Verified;

    /// <summary>What the picture shows; empty for none.</summary>
    protected abstract AssetViewerConfig[] GetConfig(ref bool usingFallback);

    protected virtual AssetViewerConfig[] GetFallbackConfig() => [new UniverseAssetViewerConfig(FallbackPicture), new BackgroundAssetViewerConfig(0)];

    /// <summary>Draws the panel for the chosen thing and fleet.</summary>
    protected virtual void ContextChanged()
    {
        BindInfoButton();
        IsInfoShown = false;
        SetFleetbarToggleEnabled(true);
    }

    /// <summary>
    /// Null when the context has no tree node; BindInfoButton then leaves the info widget's binding
    /// alone.
    /// </summary>
    protected virtual IObjectViewerInfo? GetInfoTranslationObject() => CanvasContext.TreeNode?.ParsedAttributes;

    /// <summary>The last step of hiding.</summary>
    protected abstract void Clear();

    protected virtual void InfoStateChanged()
    {
    }

    protected virtual void OnPlayerFleetSelectionChanged(FleetPlayerData fleetId)
    {
        // Elsewhere than on the map the choice of a fleet doesn't redraw the panel.
        if (SectionSceneChangeController.IsOnMap)
            ContextChanged();
    }

    protected void ExtendObjectViewerUI(bool extensionAnimatorState)
    {
        // The animator reads an integer, 1 for extended and 0 for normal. Without a canvas
        // animator the call does nothing.
        if (_canvasAnimator != null)
            _canvasAnimator.SetIntegerSafe(_extendedUIAniamotorParameterInfo.ParameterNameHash, extensionAnimatorState ? 1 : 0);
    }

    protected void ResetCanvasAnimator() => ExtendObjectViewerUI(false);

    /// <summary>Lets go of the choice.</summary>
    protected void HideAllViewers() => NavigationManager.Current.NavigationInteractionUIViewController.OrNull()?.HideInteraction();

    protected void DisplayAsset()
    {
        // Has to come before GetConfig, because disposing sets the fallback flag to false.
        // GetConfig gets the flag by reference and can set it when its own choice is already a
        // fallback, so that a failure isn't followed by a second one.
        DisposeActiveViewerAsset();
        Display(GetConfig(ref _usingFallbackAssetViewer));
    }

    void DisplayFallbackAsset()
    {
        DisposeActiveViewerAsset();
        // Set after disposing, which clears it. In the other order a failing fallback would look
        // like a first failure and be loaded again and again.
        _usingFallbackAssetViewer = true;
        Display(GetFallbackConfig());
    }

    void Display(AssetViewerConfig[] configs)
    {
        // A promise exists only if the panel has an image and there is at least one config. The
        // later uses of the image without a null check rest on this.
        _activeViewerPromise = _assetViewerImage != null && configs is { Length: > 0 } ? Hub.AssetViewer.LoadImage(true, configs) : null;
        if (_activeViewerPromise != null)
            _activeViewerPromise.OnStateChange += OnAssetStateChange;
        else
            // Nothing to wait for.
            Parent.LoadComplete();
    }

    void OnAssetStateChange(AssetViewerPromise promise)
    {
        if (promise.State == AssetViewerPromiseState.Displaying)
        {
            (_assetViewerImage!.Enabled, _assetViewerImage.Texture) = (promise.Texture != null, promise.Texture);
            Parent.LoadComplete();
        }
        else if (promise.State == AssetViewerPromiseState.Failed)
        {
            if (_usingFallbackAssetViewer)
                Debug.LogErrorFormat("{0}::Failed to load asset viewer and fallback asset viewer!", typeof(ObjectViewerBaseWidget).FullName);
            else
                DisplayFallbackAsset();
        }
    }

    void DisposeActiveViewerAsset()
    {
        // Applies to promises whose state is Displaying or comes before it in the enum. The image
        // is emptied before the unload, so it doesn't go on showing a texture that is being given
        // up.
        if (_activeViewerPromise is { State: <= AssetViewerPromiseState.Displaying })
        {
            (_assetViewerImage!.Enabled, _assetViewerImage.Texture) = (false, null);
            // Unsubscribes before unloading, so that a state change caused by the unload doesn't
            // reach this panel.
            _activeViewerPromise.OnStateChange -= OnAssetStateChange;
            _activeViewerPromise.Unload();
            _activeViewerPromise = null;
        }

        _usingFallbackAssetViewer = false;
    }

    void BindInfoButton()
    {
        // Panels without an info widget leave the animator's info button parameter untouched.
        if (_infoWidget == null)
            return;

        if (GetInfoTranslationObject() is { } info)
            _infoWidget.BindDataContext(null, info);
        // Asked after binding, since the answer depends on the identifier that binding fills in.
        _animator.SetBoolSafe(InfoButtonActiveParam, _infoWidget.HasLocalization());
    }

    void OnInfoClick()
    {
        IsInfoShown = true;
        // Lets the back action close the info first. The subscription is made with Hear and so
        // ends when the panel hides.
        Hear(ref ScreenManager.ClosingOnBack, CloseInfoOnBack);
    }

    void OnCloseInfoClick() => IsInfoShown = false;

    bool CloseInfoOnBack()
    {
        // Read before closing, because the setter changes it. The result is true only if there was
        // info to close.
        var wasOpen = IsInfoShown;
        IsInfoShown = false;
        return wasOpen;
    }

    void WaitForData()
    {
        CanvasContext.DataStateChanged += CanvasContextDataStateChanged;
    }

    void CanvasContextDataStateChanged(DataState dataState)
    {
        if (dataState == DataState.Verified)
        {
            // Unsubscribes before Show, which shows directly now that the state is Verified.
            CanvasContext.DataStateChanged -= CanvasContextDataStateChanged;
            Show();
            return;
        }

        // Hide drops the data subscription, so waiting has to start again after it. In the other
        // order the panel would never hear that its data became sure.
        Hide(false);
        WaitForData();
    }

    /// <summary>Names it as the map does, in the player's language. Some places have no text of their own, and are called as their star is.</summary>
    protected internal static string NameOf(TreeNode? node)
    {
        // Tries the node's own title, then that of its system, then the raw name, and ends with an
        // empty string.
        return node == null ? "" : TitleOf(node) ?? TitleOf(World.GetTreeNode(node.Address.System)) ?? node.ParsedAttributes.Name ?? "";

        static string? TitleOf(TreeNode? place)
        {
            // The id fills the placeholder: 42 gives "title_42" in the "entity" category. A
            // missing place or id counts as 0. Null is returned without a translation, so that the
            // caller moves on to the next choice.
            var title = new LocaleTextContext("title_{0}", "entity") { IdentifierParameters = [place?.ParsedAttributes.TranslationId ?? 0] };
            return LocaleUtilities.HasTranslation(title) ? LocaleUtilities.Localize(title, false, false) : null;
        }
    }

    /// <summary>The fleets stay in sight beside a panel, so that the player can choose another one.</summary>
    static void SetFleetbarToggleEnabled(bool enabled)
    {
        // Without a HUD or a loaded fleet bar there is nothing to set.
        if (Hud == null || Hud.GetLoader(HUDElements.FleetBar) is not { } fleetBar)
            return;

        // The toggle gets the opposite value: true holds the bar expanded and takes away the
        // player's toggle, false collapses it and gives the toggle back.
        fleetBar.SetToggleEnabled(!enabled);
        Hud.SetPanelState(HUDElements.FleetBar, enabled ? PanelState.Expanded : PanelState.Collapsed);
    }

    protected virtual void DidHideEventHandler(IVisibilityHandler sender, object? context)
    {
        if (_showInProgress)
            return;

        // Switched off only once hiding is complete, so the closing animation can be seen.
        SceneObject.SetActive(false);
    }

    void DidHideCanvasEventHandler(IVisibilityHandler sender, object? context)
    {
        // The canvas can go while the panel still counts as shown. Hiding it here ends its
        // subscriptions and picture too; a panel already hidden needs nothing.
        if (!_visibilityController.IsShownOrShowing)
            return;

        ResetCanvasAnimator();
        Hide(false);
    }
}
