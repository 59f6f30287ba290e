using System;

namespace Vantro.Client.UI;

/// <summary>What a message box says, and what its buttons do. Made in code, or in the content for texts that never change.</summary>
public class MessageBoxContext : SettingsAsset, IDisableSemaphoreDetails, IDisposable
{
    public const string OkKey = "shared_confirm_caps";
    public const string SeenKey = "shared_ok_caps";
    public const string CancelKey = "shared_cancel_caps";
    public const string YesKey = "shared_yes_caps";
    public const string NoKey = "shared_no_caps";
    public const string SharedCategory = "shared_common";

    [Stored(Optional = true)] GenericButtonContext? _okContext;
    [Stored] public GenericButtonContext CancelContext = Button(CancelKey);
    [Stored] public GenericButtonContext YesContext = Button(YesKey);
    [Stored] public GenericButtonContext NoContext = Button(NoKey);
    [Stored] public LocaleTextContext TitleContext = new();
    [Stored] public LocaleTextContext DescriptionContext = new();

    /// <summary>The right button closes the box. Otherwise it stays until its semaphores are released.</summary>
    [Stored] public bool AutoDismissOnAccept = true;
    public GSError? ServerError;
    [Stored] public bool TruncateDecimals = true;
    [Stored] public bool ForceLocalizeParams;
    [Stored] public MessageBox.ButtonLayoutMode ButtonMode = MessageBox.ButtonLayoutMode.Ok;
    [Stored] MessageBox.ButtonResult _okModeResult = MessageBox.ButtonResult.Cancel;

    /// <summary>The preference by which the player turns the box off for good; empty for a box that always comes.</summary>
    [Stored] public string EnabledPrefKey = "";
    [Joinable("Who shows an error goes on behind the answer. The box calls each by Raise.")]
    public Action<MessageBox.ButtonResult>? OnSelection;

    /// <summary>Once it says false, the box goes as by its first button, which has to be the one that declines. Ask about the subject, never about money or rights.</summary>
    public Func<bool>? IsStillTrue;
    public Action? OnBackButton;
    public Action? OnExit;
    [Stored] public MessageBox.ButtonColorMode ButtonColorMode = MessageBox.ButtonColorMode.Blue;
    [Stored] public MessageBox.TitleDecorMode TitleDecorMode = MessageBox.TitleDecorMode.Off;
    [Stored] public GameEvents ShowSoundEvent = GameEvents.UI_WINDOW_APPEAR_ANIMATION;
    [Stored] public GameEvents HideSoundEvent = GameEvents.UI_WINDOW_CLOSE_ANIMATION;
    [Stored] public GameEvents ButtonLeftClickSoundEvent = GameEvents.UI_BUTTON_CANCEL_CLICK;
    [Stored] public GameEvents ButtonRightClickSoundEvent = GameEvents.UI_BUTTON_CONFIRM_CLICK;
    [Stored] public bool UseTransparentBackground;
    public ResourceData? DisplayResource;
    [Stored(Optional = true)] public GenericButtonContext? CustomButtonLeftKey;
    [Stored(Optional = true)] public GenericButtonContext? CustomButtonRightKey;
    [Stored] public bool ShowExitButton;

    public int? SempahoreToDisableCategory { get; set; }
    public long? SempahoreToDisableIdentifier { get; set; }

    /// <summary>A question is confirmed. Where there is nothing to decide, one has only seen it.</summary>
    public GenericButtonContext OKContext => _okContext ??= Button(ButtonMode == MessageBox.ButtonLayoutMode.Ok ? SeenKey : OkKey);
    public MessageBox.ButtonResult OkModeResult => _okModeResult;
    public bool UsesEnabledPref => !string.IsNullOrEmpty(EnabledPrefKey);

    /// <summary>Tells the player something, with one button.</summary>
    public static MessageBoxContext Message(LocaleTextContext title, LocaleTextContext description)
    {
        var message = Create<MessageBoxContext>();
        (message.TitleContext, message.DescriptionContext) = (title, description);
        return message;
    }

    /// <summary>Asks for a yes or a no.</summary>
    public static MessageBoxContext Question(LocaleTextContext title, LocaleTextContext description, Action onYes)
    {
        var question = Message(title, description);
        question.ButtonMode = MessageBox.ButtonLayoutMode.YesNo;
        question.OnSelection = answer =>
        {
            if (answer.IsYes())
                onYes();
        };
        return question;
    }

    /// <summary>Shows it, and does what the answer asks for.</summary>
    public void Ask(Action? onYes, Action? onNo = null)
    {
        OnSelection = answer => (answer.IsYes() ? onYes : onNo)?.Invoke();
        MessageBox.Show(this);
    }

    /// <summary>Whether both show the same words.</summary>
    public static bool AreContextsEqual(MessageBoxContext? a, MessageBoxContext? b) =>
        a == null || b == null ? a == b : a.TitleContext.Matches(b.TitleContext) && a.DescriptionContext.Matches(b.DescriptionContext);

    /// <summary>Begins with what a box of the content says.</summary>
    public void Copy(MessageBoxContext other)
    {
        TitleContext = new LocaleTextContext(other.TitleContext);
        DescriptionContext = new LocaleTextContext(other.DescriptionContext);
        ButtonMode = other.ButtonMode;
        ButtonColorMode = other.ButtonColorMode;
        TitleDecorMode = other.TitleDecorMode;
        EnabledPrefKey = other.EnabledPrefKey;
        CustomButtonLeftKey = other.CustomButtonLeftKey == null ? null : new GenericButtonContext(other.CustomButtonLeftKey);
        CustomButtonRightKey = other.CustomButtonRightKey == null ? null : new GenericButtonContext(other.CustomButtonRightKey);
        OnSelection = other.OnSelection;
        ShowSoundEvent = other.ShowSoundEvent;
        HideSoundEvent = other.HideSoundEvent;
        ButtonLeftClickSoundEvent = other.ButtonLeftClickSoundEvent;
        ButtonRightClickSoundEvent = other.ButtonRightClickSoundEvent;
        DisplayResource = other.DisplayResource;
        ShowExitButton = other.ShowExitButton;
    }

    /// <summary>A context that is shown again doesn't call who asked the last time.</summary>
    public void Dispose() => (OnSelection, IsStillTrue) = (null, null);

    public string GetEndpointsDebugString() => ServerError == null ? "" : DebugInfo.HideUrlPrivateDetails(ServerError.RequestUrl);

    static GenericButtonContext Button(string key) => new()
    {
        OverrideLabelConfiguration = true,
        LayoutType = ButtonLayoutType.LabelOnly,
        MainTextContext = new LocaleTextContext(key, SharedCategory),
    };
}
