/*
 * Gets a message box from its predicate, shows it and lets the chosen button decide how the chain
 * goes on. EvaluateAndExecute takes a handler that fits the button layout from HandlerFor, stores
 * it in OnSelection and queues the box with ShowInTurn. When a result reaches the handler, it
 * calls TriggerOnSuccess or TriggerOnFailure of the base class.
 */
using System;
using static Vantro.Client.UI.MessageBox;

namespace Vantro.Client.Core;

/// <summary>A question to the player. A box that was switched off for good counts as agreement.</summary>
public class ValidationMessageBox : ValidationBase<Func<MessageBoxContext>>
{
    public ValidationMessageBox(Func<MessageBoxContext> predicate, Action onSuccess, Action? onFailure = null)
        : base(predicate, onSuccess, onFailure, null)
    {
    }

    public ValidationMessageBox(Func<MessageBoxContext> predicate, Action onSuccess, IValidationBase onFailure)
        : base(predicate, onSuccess, onFailure, null)
    {
    }

    public ValidationMessageBox(Func<MessageBoxContext> predicate, IValidationBase onSuccess, Action? onFailure = null)
        : base(predicate, onSuccess, onFailure, null)
    {
    }

    public ValidationMessageBox(Func<MessageBoxContext> predicate, IValidationBase onSuccess, IValidationBase onFailure)
        : base(predicate, onSuccess, onFailure, null)
    {
    }

    public override void EvaluateAndExecute()
    {
        if (!HasPredicate())
            return;

        var box = _validationPredicate();
        // Without a box there is no answer, so neither branch runs.
        if (box == null)
        {
            Debug.LogError("Cannot show message box as context passed is null");
            return;
        }

        // Set before the box is shown, so that the handler is in place when a result comes. It
        // replaces a handler that the context already had.
        box.OnSelection = HandlerFor(box);
        box.ShowInTurn();
    }

    Action<ButtonResult>? HandlerFor(MessageBoxContext box)
    {
        switch (box.ButtonMode)
        {
            case ButtonLayoutMode.Ok:
                return OnOneButton;
            case ButtonLayoutMode.OkCancel or ButtonLayoutMode.YesNo:
                return OnTwoButtons;
            // Must stand before the next case, which then means exactly one key. A box with just a
            // left key thus goes to OnOneButton, whereas OnTwoButtons would take Left as a
            // refusal.
            case ButtonLayoutMode.Custom when box.CustomButtonLeftKey != null && box.CustomButtonRightKey != null:
                return OnTwoButtons;
            case ButtonLayoutMode.Custom when box.CustomButtonLeftKey != null || box.CustomButtonRightKey != null:
                return OnOneButton;
            case ButtonLayoutMode.Custom:
                Debug.LogErrorFormat("[{0}].EvaluateAndExecute – cannot assign callback to message box as both button contexts are null!", Name);
                return null;
            default:
                return null;
        }
    }

    void OnOneButton(ButtonResult result)
    {
        // None and values above NoShow trigger nothing, so the chain stops there; NoShow itself is
        // inside the range and counts as success.
        if (result is > ButtonResult.None and <= ButtonResult.NoShow)
            TriggerOnSuccess();
    }

    void OnTwoButtons(ButtonResult result)
    {
        // Refusals are picked out first. The rest passes the range test of OnOneButton, so None
        // does nothing here either.
        if (result is ButtonResult.Cancel or ButtonResult.No or ButtonResult.Left)
            TriggerOnFailure();
        else
            OnOneButton(result);
    }
}
