#nullable disable
using System;
using Halvane;
using Vantro.Client.UI;
using Vantro.Engine;

namespace Vantro.Orvex.Login;

public class ConflictConfirmContext
{
    public string SelectedAccountName { get; set; }
    public string SelectedAccountId { get; set; }
    public string OtherAccountName { get; set; }
    public string OtherAccountId { get; set; }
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
    [Stored] GenericButtonWidget _helpButton;

    static ICustomerSupportApi Support => CustomerSupportPackage.CustomerSupportApi;

    public event Action<ConflictConfirmContext> Confirmed;
    public event Action Cancelled;

    protected override void OnDidBindContext()
    {
        base.OnDidBindContext();
        _bodyText.SetTextParameters(Context.SelectedAccountName, Context.OtherAccountName);
        _confirmButton.SubscribeToOnClick(OnConfirm);
        _cancelButton.SubscribeToOnClick(OnCancel);
        _helpButton.SubscribeToOnClick(OnHelp);
        _helpButton.SceneObject.SetActive(Support is { IsAvailable: true });
    }

    protected override void OnAboutToReleaseContext()
    {
        base.OnAboutToReleaseContext();
        if (_confirmButton != null)
            _confirmButton.UnsubscribeFromOnClick(OnConfirm);
        if (_cancelButton != null)
            _cancelButton.UnsubscribeFromOnClick(OnCancel);
        if (_helpButton != null)
            _helpButton.UnsubscribeFromOnClick(OnHelp);
    }

    void OnConfirm() => Confirmed?.Invoke(Context);

    void OnCancel() => Cancelled?.Invoke();

    /// <summary>Who helps sees which accounts it is about.</summary>
    void OnHelp()
    {
        Support.AddCustomMetadata("currentAccountId", Context.CurrentAccountId);
        Support.AddCustomMetadata("selectedAccountName", Context.SelectedAccountName);
        Support.AddCustomMetadata("selectedAccountId", Context.SelectedAccountId);
        Support.AddCustomMetadata("otherAccountName", Context.OtherAccountName);
        Support.AddCustomMetadata("otherAccountId", Context.OtherAccountId);
        Support.ShowHelp();
    }
}
