using static Vantro.Client.UI.MessageBox;

namespace Vantro.Client.UI;

/// <summary>Runs a message box: fills it from its context, and turns its buttons into an answer.</summary>
public partial class MessageBoxViewController : ViewController<MessageBoxContext>
{
    [Stored] GenericButtonWidget _exitButton;
    [Stored] TextLocalizer _title;
    [Stored(Optional = true)] TextLocalizer? _titleDummy;
    [Stored] Graphic _topTitleDecor;
    [Stored] Graphic _bottomTitleDecor;
    [Stored(Optional = true)] Graphic? _noButtonsBackground;
    [Stored(Optional = true)] Graphic? _buttonsBackground;
    [Stored] Color _warningColor;
    [Stored] Color _errorColor;
    [Stored] Color _offColor;
    [Stored] Color _okColor;
    [Stored] TextLocalizer _text;
    [Stored] SceneObject _doNotShowHolder;
    [Stored] Toggle _doNotShowToggle;
    [Stored(Optional = true)] ResourceWidget? _displayResource;
    [Stored] Label _debugMessage;
    [Stored] Label _errorDebugMessage;
    [Stored] Label _endpointsDebugMessage;
    [Stored] SceneObject _additionalErrorText;
    [Stored] RectTransform _viewport;

    /// <summary>Height of the words in a box without buttons.</summary>
    [Stored] float _viewportSize = 384;
    [Stored] SceneObject _defaultBackground;
    [Stored(Optional = true)] SceneObject? _transparentBackground;

    ButtonLayoutMode _buttonMode;
    ButtonResult _result;
    bool _isAnswered;

    protected override void OnCreated()
    {
        base.OnCreated();
        _doNotShowToggle.Changed.Add(OnDoNotShowToggled);
        if (canvasController != null)
        {
            canvasController.AboutToShowEvent += AboutToShowCanvasEventHandler;
            canvasController.DidHideEvent += DidHideCanvasEventHandler;
        }

        SemaphoreManager.SemaphoreReleasedEvent += OnSemaphoreReleased;
        SemaphoreManager.SemaphoreTimeoutEvent += OnSemaphoreReleased;
        RegisterInstance(this);
    }

    protected override void OnDestroyed()
    {
        ClearPrefabReference();
        UnregisterInstance(this);
        TellGone();
        base.OnDestroyed();
    }

    protected override void OnUpdate()
    {
        if (CanvasContext == null || canvasController.TargetState != VisibilityState.Visible)
            return;
        if (!_isAnswered && m_context.IsStillTrue?.Invoke() == false)
        {
            OnButtonOneClick();
            return;
        }

        if (TutorialManager.IsBlockingInput || !Keyboard.WentDown(Key.Escape))
            return;

        // What has come below it meanwhile stays.
        Keyboard.Spend(Key.Escape);
        m_context.OnBackButton?.Raise();
        if (_button1 != null && _button1.SceneObject.ActiveInHierarchy)
            OnButtonOneClick();
        else
            OnButtonTwoClick();
    }

    public void CloseImmediately() => canvasController.Hide(true);

    protected override void OnAboutToReleaseCanvasContext() => UnsubscribeButtons();

    void AboutToShowCanvasEventHandler(IVisibilityHandler screen, object? context)
    {
        _result = ButtonResult.None;
        _isAnswered = false;
        _buttonMode = ButtonLayoutMode.Ok;
        if (CanvasContext == null)
            return;

        ShowWords();
        _buttonMode = m_context.ButtonMode;
        var hasButtons = _buttonMode != ButtonLayoutMode.Off;
        SetActive(_noButtonsBackground, !hasButtons);
        SetActive(_buttonsBackground, hasButtons);
        _transparentBackground.SetActiveWithNullCheck(m_context.UseTransparentBackground);
        _defaultBackground.SetActiveWithNullCheck(!m_context.UseTransparentBackground);
        if (!hasButtons)
            _viewport.SetHeight(_viewportSize);
        SetupButtons();
        _doNotShowHolder.SetActiveWithNullCheck(m_context.UsesEnabledPref);
        ShowDecoration();
        ShowDetails();
        if (_displayResource != null)
        {
            _displayResource.SceneObject.SetActive(m_context.DisplayResource != null);
            _displayResource.BindDataContext(null, m_context.DisplayResource);
            _displayResource.RefreshAppearance();
        }

        m_context.ShowSoundEvent.Post();
    }

    void DidHideCanvasEventHandler(IVisibilityHandler screen, object? context)
    {
        TellGone();
        if (CanvasContext != null)
        {
            m_context.HideSoundEvent.Post();
            if (!IsAskedAnew(this, m_context))
                m_context.Dispose();
        }

        ClearButtons();
    }

    void ShowWords()
    {
        _text.ForceLocalizeParams = m_context.ForceLocalizeParams;
        _text.TruncateDecimals = m_context.TruncateDecimals;
        _text.SetContext(m_context.DescriptionContext);

        _title.SetContext(m_context.TitleContext);
        if (_titleDummy != null)
            _titleDummy.SetContext(m_context.TitleContext);
    }

    void ShowDecoration()
    {
        var color = m_context.TitleDecorMode switch
        {
            TitleDecorMode.Warning => _warningColor,
            TitleDecorMode.Error => _errorColor,
            TitleDecorMode.Ok => _okColor,
            _ => _offColor,
        };
        foreach (var decoration in new[] { _topTitleDecor, _bottomTitleDecor })
        {
            if (decoration == null)
                continue;
            decoration.Color = color;
            SetActive(decoration, m_context.TitleDecorMode != TitleDecorMode.Off);
        }
    }

    /// <summary>What support wants to know.</summary>
    void ShowDetails()
    {
        var isError = m_context.TitleDecorMode == TitleDecorMode.Error;
        SetText(_debugMessage, isError ? DebugInfo.ToString() : "");
        SetText(_errorDebugMessage, isError && m_context.ServerError != null ? DebugInfo.GetGSErrorDetails(m_context.ServerError) : "");
        SetText(_endpointsDebugMessage, m_context.GetEndpointsDebugString());
        _additionalErrorText.SetActiveWithNullCheck(isError);

        static void SetText(Label? label, string text)
        {
            if (label != null)
                label.Text = text;
        }
    }

    /// <summary>Closes the box at the end of what it waits for, as its right button didn't.</summary>
    void OnSemaphoreReleased(int category, long identifier)
    {
        if (category == SemaphoreCategoryAsInt && CanvasContext is { AutoDismissOnAccept: false })
            canvasController.Hide();
    }

    void OnDoNotShowToggled(bool isOn)
    {
        if (CanvasContext == null)
            return;

        if (m_context.UsesEnabledPref)
            PersistentPrefsManager.Instance.SetBool(m_context.EnabledPrefKey, isOn, true);
        else
            Debug.LogError($"MessageBox:OnDoNotShowToggled() MessageBox (title:{m_context.TitleContext.Identifier}) Does not use EnabledPref (the holder should have been off!)");
    }

    /// <summary>Closed without an answer; the next error may come all the same.</summary>
    void TellGone()
    {
        if (_isAnswered || m_context == null)
            return;

        _isAnswered = true;
        Hub.ErrorDialogMan.OnDialogGone(m_context);
    }

    static void SetActive(Graphic? graphic, bool active)
    {
        if (graphic != null)
            graphic.SceneObject.SetActive(active);
    }
}
