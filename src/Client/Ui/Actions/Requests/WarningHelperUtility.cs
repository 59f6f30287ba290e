using System;
using System.Collections.Generic;

namespace Vantro.Orvex.ManagerUtilities;

/// <summary>A warning in front of some requests. It holds the request while the player reads, and sends it when the player agrees.</summary>
public abstract class WarningHelperUtility
{
    const int NoIndex = -1;

    protected readonly IActionHandler _owner;
    protected readonly MessageBoxContext _messageBoxContext;

    // The player has seen the warning for the held request.
    bool _skipWarning;

    protected WarningHelperUtility(IActionHandler owner, MessageBoxContext messageBoxContext)
    {
        _owner = owner;
        _messageBoxContext = SettingsAsset.Create<MessageBoxContext>();
        _messageBoxContext.Copy(messageBoxContext);
    }

    protected IActionData? _target { get; private set; }
    protected ActionType _type { get; private set; } = ActionType.Invalid;
    protected int _index { get; private set; } = NoIndex;
    protected List<ResourceCostData>? _costs { get; private set; }
    protected ActionBehaviour _behaviourMask { get; private set; } = ActionBehaviour.Default;
    protected Action<bool, ActionBehaviour>? _callback { get; private set; }

    /// <returns>True when the player is being warned; the request must not be sent now.</returns>
    public bool HasWarning(IActionData target, ActionType type, int index, List<ResourceCostData> costs, ActionBehaviour behaviourMask, Action<bool, ActionBehaviour>? callback)
    {
        if (_skipWarning)
            return false;

        (_target, _type, _index, _costs, _behaviourMask, _callback) = (target, type, index, costs, behaviourMask, callback);
        _messageBoxContext.OnSelection = HandleWarning;
        if (!EvaluateWarning())
            return false;

        CustomiseWarningBox();

        // A box that the player has turned off answers while it is shown.
        _skipWarning = true;
        ShowMessage();
        return true;
    }

    public void Reset()
    {
        (_target, _type, _index, _costs, _behaviourMask, _callback) = (null, ActionType.Invalid, NoIndex, null, ActionBehaviour.Default, null);
        _skipWarning = false;
        _messageBoxContext.OnSelection = null;
    }

    protected virtual void ShowMessage() => MessageBox.Show(_messageBoxContext);

    /// <summary>Whether the held request needs the warning.</summary>
    protected abstract bool EvaluateWarning();

    /// <summary>Fills in the box's words for the held request.</summary>
    protected abstract void CustomiseWarningBox();

    protected virtual void HandleWarningOK()
    {
        if (_target != null)
            _owner.RequestAction(_target, _type, _index, _costs, _behaviourMask, _callback);
        Reset();
    }

    protected virtual void HandleWarningCancel() => Reset();

    void HandleWarning(MessageBox.ButtonResult result)
    {
        switch (result)
        {
            case MessageBox.ButtonResult.Cancel or MessageBox.ButtonResult.No or MessageBox.ButtonResult.Left:
                HandleWarningCancel();
                Reset();
                break;

            // Whoever doesn't want to be warned any more wants to go ahead.
            case MessageBox.ButtonResult.Confirm or MessageBox.ButtonResult.Yes or MessageBox.ButtonResult.Right or MessageBox.ButtonResult.NoShow:
                HandleWarningOK();
                break;
            default:
                Debug.LogError($"WarningHelperUtility::HandleWarning – Unhandled case of {result}. Doing nothing.");
                break;
        }
    }
}
