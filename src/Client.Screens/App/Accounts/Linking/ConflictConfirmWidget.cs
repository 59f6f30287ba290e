namespace Vantro.Orvex.Login;

public class ConflictConfirmContext
{
    public required string SelectedAccountName { get; set; }
    public required string SelectedAccountId { get; set; }
    public required string OtherAccountName { get; set; }
    public required string OtherAccountId { get; set; }
    public required string CurrentAccountId { get; set; }

    /// <summary>Whether the player goes on with the account that this device plays already.</summary>
    public bool KeepsCurrent => SelectedAccountId == CurrentAccountId;
}

/// <summary>Says what the choice means before it is made.</summary>
public class ConflictConfirmWidget : Widget<ConflictConfirmContext>
{
    [Stored] TextLocalizer _bodyText;
    [Stored] GenericButtonWidget _confirmButton;
    [Stored] GenericButtonWidget _cancelButton;
    [Stored] GenericButtonWidget _helpButton;

    static ICustomerSupportApi? Support => CustomerSupportPackage.CustomerSupportApi;

    public HubEvent<ConflictConfirmContext> Confirmed;
    public HubEvent Cancelled;

    protected override void OnDidBindContext()
    {
        _bodyText.SetTextParameters(Context.SelectedAccountName, Context.OtherAccountName);
        OnClick(_confirmButton, OnConfirm);
        OnClick(_cancelButton, OnCancel);
        OnClick(_helpButton, OnHelp);
        _helpButton.SceneObject.SetActive(Support is { IsAvailable: true });
    }

    void OnConfirm() => Confirmed.Raise(Context);

    void OnCancel() => Cancelled.Raise();

    /// <summary>Whoever helps sees which accounts it is about.</summary>
    void OnHelp()
    {
        if (Support is not { } support)
            return;

        support.AddCustomMetadata("currentAccountId", Context.CurrentAccountId);
        support.AddCustomMetadata("selectedAccountName", Context.SelectedAccountName);
        support.AddCustomMetadata("selectedAccountId", Context.SelectedAccountId);
        support.AddCustomMetadata("otherAccountName", Context.OtherAccountName);
        support.AddCustomMetadata("otherAccountId", Context.OtherAccountId);
        support.ShowHelp();
    }
}
