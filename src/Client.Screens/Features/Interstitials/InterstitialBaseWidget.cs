/*
 * Shows a full-screen message from its loading to its closing. Show needs a bound context; it sets
 * the words and buttons and asks for the picture, whose arrival counts as the impression and whose
 * failure closes the message. A button either closes it or opens a link. After a link into the
 * game, OnUpdate closes it once the navigation has ended; after one to the browser, OnFocused does
 * so on the player's return. All ways out go through Close, which calls the action given to Show.
 */
using System;
using LogLevel = Vantro.Log.LogLevel;

namespace Vantro.Orvex.Interstitial;

/// <summary>A message over the whole screen: its picture, what it says, and where its buttons lead.</summary>
public abstract class InterstitialBaseWidget : Widget<InterstitialMessage>
{
    const string CloseAction = "drevan://interstitial/close";
    const string TextCategory = "interstitials";
    const string TitleKey = "title_identifier";
    const string WordsKey = "text_identifier";

    static readonly int LoadingStatusParameter = NameHash.Of("LoadingStatus");

    [Stored] Animator _animator;
    [Stored] ImageDownloader _imageDownloader;
    [Stored] GenericButtonWidget _dismissButton;
    [Stored] TextLocalizer _title;
    [Stored] TextLocalizer _words;

    /// <summary>
    /// Does nothing until Show sets it, so an early click on the dismiss button does no harm.
    /// </summary>
    Action _close = static () => { };
    /// <summary>
    /// Remembered so that OnUpdate can ask for the same picture again.
    /// </summary>
    string _picture = "";

    /// <summary>Whether others have needed the memory.</summary>
    bool _isPictureLost;

    /// <summary>A button has led somewhere else, so the message has done its work.</summary>
    bool _handledAction;

    /// <summary>True for a link into the game, not to the browser.</summary>
    bool _isLink;
    /// <summary>
    /// Keeps the impression to one for each Show, even if the picture is loaded again.
    /// </summary>
    bool _isSeen;

    protected override void OnCreated()
    {
        _imageDownloader.ImageLoadedEvent += OnImageLoaded;
        _imageDownloader.ImageLoadingFailedEvent += OnImageFailed;
        // Only notes the loss; the next update with a bound context does the reloading.
        _imageDownloader.OnImageCacheRelease += () => _isPictureLost = true;
        _dismissButton.SubscribeToOnClick(Close);
    }

    protected override void OnAboutToReleaseContext()
    {
        _imageDownloader.Clear();
        _handledAction = false;
    }

    protected override void OnUpdate()
    {
        if (_isPictureLost && m_context != null)
        {
            // Reset before the request, so one loss leads to one reload and not to one on every
            // update.
            _isPictureLost = false;
            _imageDownloader.SetLiveOpsImageID(_picture, clearFirst: true, keepInCache: false);
        }

        // A link that leads nowhere must not leave the player here.
        if (_handledAction && _isLink && !DeepLinkingManager.Instance.Processing && !Sections.IsSectionChangeInProgress)
            Close();
    }

    /// <summary>The player is back from the browser.</summary>
    protected override void OnFocused(bool focused)
    {
        if (focused && _handledAction && !_isLink)
            Close();
    }

    /// <summary>The picture decides whether there is anything to see.</summary>
    /// <param name="close">Leads back.</param>
    public void Show(Action close)
    {
        (_close, _handledAction, _isSeen) = (close, false, false);
        // The way back is already set above, so a failure further down can close the message at
        // once.
        SetWords(_title, TitleKey);
        SetWords(_words, WordsKey);
        ShowButtons();
        SetImageLoadedState(DataStatus.Loading);
        var error = "";
        _isPictureLost = false;
        // The message's own image id goes first. Only when it is empty is the id taken from the
        // message's data, which may also give an error for the log.
        _picture = m_context.ImageID != "" ? m_context.ImageID : InterstitialUtils.GetInterstitialImageId(m_context.Message, out error);
        if (_picture != "")
            _imageDownloader.SetLiveOpsImageID(_picture, clearFirst: true, keepInCache: false);
        else
            Fail(error != "" ? $"Cannot load image due to error: {error}" : $"Cannot show image as image id is empty for message {m_context.Message.Id}");
    }

    protected abstract void ShowButtons();

    protected void SetButton(GenericButtonWidget button, string textKey) => button.OverrideTextContext(TextOf(textKey));

    protected void HandleAction(string actionKey, string textKey)
    {
        var (action, button) = (m_context.Message.TextOf(actionKey), m_context.Message.TextOf(textKey) ?? "");
        // Reported before anything is opened or closed, with the button's text key standing for
        // the button.
        InterstitialManager.Instance.HandleAction(m_context.Message.Id, m_context.Placement, UIScreenType.Popup, button, "", UIInteractionType.Tap, button);
        // Without an action, or with the close action, the button just closes. If the address
        // opens, the message stays up for now, and whether deep linking is busy right afterwards
        // tells a link into the game from one to the browser. An address that can't be opened is
        // logged and closes the message.
        if (string.IsNullOrEmpty(action) || action == CloseAction)
            Close();
        else if (Hub.App.OpenUrl(action))
            (_handledAction, _isLink) = (true, DeepLinkingManager.Instance.Processing);
        else
            Fail($"Action `{action}` for interstitial `{m_context.Message.Id}` button `{button}` is not a valid deeplink.");
    }

    LocaleTextContext TextOf(string key) => new(m_context.Message.TextOf(key) ?? "", TextCategory) { OverrideBaseIdentifier = true };

    void SetWords(TextLocalizer label, string key)
    {
        // A message without this text hides the label, so no empty line is left standing.
        label.SceneObject.SetActive(!string.IsNullOrEmpty(m_context.Message.TextOf(key)));
        label.SetContext(TextOf(key));
    }

    void OnImageLoaded()
    {
        SetImageLoadedState(DataStatus.Done);
        if (_isSeen)
            return;

        _isSeen = true;
        InterstitialManager.Instance.HandleImpression(m_context.Message.Id, m_context.Placement, UIScreenType.Popup, m_context.Placement, "");
    }

    void OnImageFailed()
    {
        SetImageLoadedState(DataStatus.Error);
        Fail($"Failed to load interstitial {m_context.Message.Id}.");
    }

    void SetImageLoadedState(DataStatus status) => _animator.SetIntegerSafe(LoadingStatusParameter, (int)status);

    /// <summary>
    /// Logs the reason in both places, then closes, so the player isn't left with a message that
    /// can't be shown or followed.
    /// </summary>
    void Fail(string why)
    {
        PlatformLogger.Log(LogLevel.Error, why);
        Debug.LogError(why);
        Close();
    }

    void Close()
    {
        // Reset first, or OnUpdate and OnFocused could close the message a second time.
        _handledAction = false;
        _close();
    }
}
