namespace Vantro.Orvex.ServerTransfer;

/// <summary>A server, what it is like there, and the button that leads there. A move is asked about once more: it can't be taken back for nothing.</summary>
public class ServerInstanceWidget : Widget<ServerTransferListItemContext>
{
    const int BackButton = (int)GameEvents.UI_BUTTON_BACK_BACK_BUTTON_DISABLED;

    static readonly int s_state = NameHash.Of("State");

    [Stored] Animator _animator;
    [Stored] TextLocalizer _region;
    [Stored] TextLocalizer _name;

    /// <summary>What it is like there.</summary>
    [Stored] TextLocalizer _character;

    /// <summary>Why the player can't go there.</summary>
    [Stored] TextLocalizer _obstacle;
    [Stored] ImageSelector _picture;
    [Stored] GenericButtonWidget _transferButton;

    SemaphoreButtonListener Lock => _transferButton.SemaphoreButtonListener;

    protected override void OnDidBindContext()
    {
        Hear(ref Context.OnServerStatusUpdated, RefreshAppearance);
        OnClick(_transferButton, AskToMove);
    }

    protected override void SetWidgetData()
    {
        base.SetWidgetData();
        _region.SetContext(Context.TargetServerRegionTextContext);
        _name.SetContext(new LocaleTextContext(Context.LocalisedTargetServerName, "") { OverrideBaseIdentifier = true });
        _character.SetContext(new LocaleTextContext(Context.LocaleSettings.ServerCharacterContext) { IdentifierParameters = [Context.TargetInstance.Id] });
        _obstacle.SetContext(new LocaleTextContext(Context.LocaleSettings.ObstacleContext) { IdentifierParameters = [(int)Context.Obstacle] });
        _picture.SetIdentifierParams(Context.TargetInstance.Id);
        _animator.SetIntegerSafe(s_state, (int)Context.Status);

        if (Context.Status == ServerTransferStatus.Available)
        {
            _transferButton.BindDataContext(DataProvider, Context.TransferButtonContext);
            Lock.SetSemaphoreIdentifiers((int)SectionID.ServerTransfer, Context.TargetInstance.Id);
        }
        else
        {
            if (SemaphoreManager.IsActive(Lock.CategoryIdentifier))
                SemaphoreManager.ClearSemaphore(Lock);
            _transferButton.BindDataContext(DataProvider, Context.UnavailableButtonContext);
        }

        _transferButton.RefreshAppearance();
    }

    void AskToMove()
    {
        if (Context.Status != ServerTransferStatus.Available || Context.TokenCostData is not { } price)
            return;

        if (FleetsManager.Instance.AnyPlayerFleetsDeployed())
            MessageBox.Show(CopyOf(Context.LocaleSettings.ShipsDeployedMessageBoxContext));
        else if (ServerTransferManager.Instance.WhyNotDuringAFight() is { } fight)
            MessageBox.Show(fight);
        else if (!price.CanAfford)
            InventoryManager.Instance.ShowNonConvertibleResourcePopup(price, null, null, Context.TokenAcquirableInStore
                ? InventoryManager.ButtonLayoutMode.CancelStore
                : InventoryManager.ButtonLayoutMode.Cancel);
        else if (Context.TargetInstance.Region.Num == Context.HomeInstance.Region.Num)
            Confirm();
        else
            CopyOf(Context.LocaleSettings.DifferentRegionMessageBoxContext).Ask(Confirm);
    }

    void Confirm()
    {
        // The list may have gone on while the player was reading.
        if (Context is not { Status: ServerTransferStatus.Available, TokenCostData: { } price } server)
            return;

        var question = CopyOf(server.LocaleSettings.TransferRegionMessageBoxContext);
        if (LocalPlayer.Profile is not { HasAlliance: true })
            question.DescriptionContext.Identifier = "server_transfer_confirm_alone";
        question.DescriptionContext.OverrideBaseIdentifier = true;
        question.DescriptionContext.TextParameters = [Localize(server.HomeServerRegionTextContext), Localize(server.HomeServerNameTextContext),
            Localize(server.TargetServerRegionTextContext), server.LocalisedTargetServerName];
        (question.ButtonMode, question.ButtonColorMode) = (MessageBox.ButtonLayoutMode.OkCancel, MessageBox.ButtonColorMode.NavyGreen);
        question.TitleDecorMode = server.TokenAcquirableInStore ? MessageBox.TitleDecorMode.Warning : MessageBox.TitleDecorMode.Off;
        if (price.Cost.Amount > 0)
        {
            question.OKContext.LayoutType = ButtonLayoutType.LabelAndCost;
            question.OKContext.OverrideResourceConfiguration = true;
            question.OKContext.ResourceData = price.Cost;
        }

        question.Ask(() => Send(server));
    }

    void Send(ServerTransferListItemContext server)
    {
        var (category, identifier) = ((int)SectionID.ServerTransfer, (long)server.TargetInstance.Id);
        if (!SemaphoreManager.RaiseSemaphore(category, identifier))
            return;

        SemaphoreManager.RaiseSemaphore(BackButton);
        ServerTransferManager.Instance.SendStartServerTransferRequest(server.TargetInstance.Id, new CallbackContainer<bool>(_ => Release(), _ => Release()));

        void Release()
        {
            SemaphoreManager.ClearSemaphore(category, identifier);
            SemaphoreManager.ClearSemaphore(BackButton, 0, SemaphoreManager.Reason.Unspecified);
        }
    }

    static MessageBoxContext CopyOf(MessageBoxContext box)
    {
        var copy = SettingsAsset.Create<MessageBoxContext>();
        copy.Copy(box);
        return copy;
    }

    static string Localize(LocaleTextContext text) => LocaleUtilities.Localize(text, false, false);
}
