/*
 * Offers one button to existing players and one to new ones, and passes the choice to a single
 * callback. Binding the context labels the buttons and connects their clicks; a click then runs
 * through Choose to the callback, which has to be set by SetLoginSelectedCallback before that. An
 * existing player's choice is passed as null, a new player's as the guest configuration.
 */
using System;

/// <summary>Asks whether the player has played before, and how to come in.</summary>
public class HalvaneLoginWidget : Widget<LocalizationLoginData>
{
    const string GuestConfiguration = "GuestAuthenticationConfiguration";

    /// <summary>
    /// One context for each button, made with the widget and used again at each binding, where only
    /// the label is replaced.
    /// </summary>
    readonly GenericButtonContext _loginButtonContext = MakeButton();
    readonly GenericButtonContext _exitButtonContext = MakeButton();

    [Stored] GenericButtonWidget _existingPlayerLoginButton;
    [Stored] GenericButtonWidget _newPlayerLoginButton;
    [Stored] TextLocalizer _loginMessage;
    [Stored] VisibilityController _visibilityController;

    Action<string?>? _loginSelectedCallback;

    /// <param name="handler">Gets the way of signing in, or null for the publisher's own.</param>
    public void SetLoginSelectedCallback(Action<string?> handler) => _loginSelectedCallback = handler;

    protected override void OnDidBindContext()
    {
        Bind(_existingPlayerLoginButton, _loginButtonContext, m_context.ExistingPlayerLoginButtonText, OnExistingPlayer);
        Bind(_newPlayerLoginButton, _exitButtonContext, m_context.NewPlayerLoginButtonText, OnNewPlayer);
        Say(m_context.HalvaneLoginInitialText);
    }

    static GenericButtonContext MakeButton() => new()
    {
        LayoutType = ButtonLayoutType.LabelOnly, OverrideLabelConfiguration = true, AppearanceType = ButtonAppearanceType.Primary
    };

    void Bind(GenericButtonWidget? button, GenericButtonContext context, LocaleTextContext label, Action onClick)
    {
        if (button == null)
            return;

        // The label has to be in the context before the button is bound to it and drawn.
        context.MainTextContext = label;
        button.BindDataContext(null, context);
        button.RefreshAppearance();
        button.SubscribeToOnClick(onClick);
    }

    void OnExistingPlayer()
    {
        LoginSequence.PostLoginStage("HalvaneLogin OnLoginPressed");
        Say(m_context.HalvaneLoginFollowUpText);
        // The widget stays open with the follow-up text, unlike after a new player's choice.
        Choose(null);
    }

    void OnNewPlayer()
    {
        LoginSequence.PostLoginStage("GuestLogin OnLoginPressed");
        // Hides only when a callback took the choice. Otherwise the player would be left without a
        // button to press.
        if (Choose(GuestConfiguration))
            _visibilityController.Hide();
    }

    void Say(LocaleTextContextWithFallback text) => text.Set(_loginMessage);

    /// <summary>
    /// Returns whether a callback was there to take the choice. Without one, an error is logged and
    /// nothing is chosen.
    /// </summary>
    bool Choose(string? authenticationPlatform)
    {
        if (_loginSelectedCallback == null)
            Debug.LogError("LoginSelectedCallback must not be null in order to proceed");
        _loginSelectedCallback?.Invoke(authenticationPlatform);
        return _loginSelectedCallback != null;
    }
}
