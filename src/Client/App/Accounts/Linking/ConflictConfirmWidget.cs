/*
 * Shows the two accounts of a sign-in conflict by name and reports whether the player confirms or
 * cancels the choice. Whoever binds the context fills it and listens to the events; the widget
 * itself neither answers the login nor hides. Its button handlers live from the binding of a
 * context to its release.
 */
using System;
using Vantro.Client.UI;
using Vantro.Engine;

namespace Vantro.Orvex.Login;

public class ConflictConfirmContext
{
    public string SelectedAccountName { get; set; }
    public string SelectedAccountId { get; set; }
    public string OtherAccountName { get; set; }
    public string OtherAccountId { get; set; }
    /// <summary>
    /// Ids decide KeepsCurrent, because two accounts may bear the same name.
    /// </summary>
    public string CurrentAccountId { get; set; }

    /// <summary>The player goes on with the account that his device plays already.</summary>
    public bool KeepsCurrent => SelectedAccountId == CurrentAccountId;
}

/// <summary>Says what the choice means before it is made.</summary>
public class ConflictConfirmWidget : Widget<ConflictConfirmContext>
{
    [Stored] TextLocalizer _bodyText;
    [Stored] GenericButtonWidget _confirmButton;
    [Stored] GenericButtonWidget _cancelButton;

    public event Action<ConflictConfirmContext> Confirmed;
    public event Action Cancelled;

    protected override void OnDidBindContext()
    {
        base.OnDidBindContext();
        _bodyText.SetTextParameters(Context.SelectedAccountName, Context.OtherAccountName);
        _confirmButton.SubscribeToOnClick(OnConfirm);
        _cancelButton.SubscribeToOnClick(OnCancel);
    }

    /// <summary>
    /// Takes back what OnDidBindContext subscribed, so that a later context doesn't meet handlers
    /// left over from this one. A button that is null by now is skipped.
    /// </summary>
    protected override void OnAboutToReleaseContext()
    {
        base.OnAboutToReleaseContext();
        if (_confirmButton != null)
            _confirmButton.UnsubscribeFromOnClick(OnConfirm);
        if (_cancelButton != null)
            _cancelButton.UnsubscribeFromOnClick(OnCancel);
    }

    /// <summary>
    /// Hands the whole context on, so the listener can read KeepsCurrent without remembering what
    /// was chosen.
    /// </summary>
    void OnConfirm() => Confirmed?.Invoke(Context);

    void OnCancel() => Cancelled?.Invoke();
}
