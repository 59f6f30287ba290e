using System.Collections.Generic;
using System.Linq;

namespace Vantro.Orvex.Alliances;

/// <summary>Finds a player by name and invites them into the alliance.</summary>
public class AllianceSendInviteViewController : AllianceSectionViewController<AllianceSectionContext>
{
    /// <summary>As long as names of players can be.</summary>
    const int NameLimit = 30;

    static readonly int HasPlayers = NameHash.Of("HasPlayers");
    static readonly LocaleTextContext NobodyChosen = new("send_hint", "alliances");

    [Stored] InputFieldWidget _nameInputField;
    [Stored] GenericButtonWidget _searchButton;
    [Stored] GenericButtonWidget _sendInviteButton;
    [Stored] BaseListContainer _scroller;
    [Stored] Animator _animator;
    [Stored] LocaleTextContext _namePromptLocaleContext = new();
    [Stored] LocaleTextContext _messageBoxTitleContext = new();

    /// <summary>Gets the player's name.</summary>
    [Stored] LocaleTextContext _messageBoxDescriptionContext = new();

    readonly InputFieldContext _inputFieldContext = new();
    readonly List<AllianceSendInviteListWidgetContext> _data = [];
    string _nameEntered = "";

    static AllianceManager Manager => AllianceManager.Instance;

    protected override void AboutToShow()
    {
        _nameEntered = _inputFieldContext.InitialText = "";
        _inputFieldContext.PlaceholderText = LocaleUtilities.Localize(_namePromptLocaleContext, false, false);
        _inputFieldContext.OnInputFieldValueChanged = OnNameChanged;
        _nameInputField.BindDataContext(this, _inputFieldContext);
        _nameInputField.CharacterLimit = NameLimit;
        _nameInputField.RefreshAppearance();
        Hear(_nameInputField.Submitted, OnSubmitted);
        OnClick(_searchButton, OnSearchButtonClicked);
        _searchButton.OverrideInteractable(false);
        OnClick(_sendInviteButton, OnSendInviteButtonClicked);
        Show([]);
    }

    protected override void AboutToHide()
    {
        _nameInputField.ReleaseDataContext();
        _data.Clear();
        _scroller.ClearContents();
    }

    /// <summary>A second tap takes it back.</summary>
    public void UpdateSelectedItem(AllianceSendInviteListWidgetContext data)
    {
        foreach (var player in _data)
            player.IsSelected = player == data && !player.IsSelected;
        ShowSelection();
    }

    void OnNameChanged(string text)
    {
        // The whole screen is drawn anew when somebody is chosen.
        _inputFieldContext.InitialText = text;
        _nameEntered = text.Trim();
        _searchButton.OverrideInteractable(_nameEntered != "");
    }

    void OnSubmitted(string text)
    {
        if (_searchButton.Interactable)
            OnSearchButtonClicked();
    }

    void OnSearchButtonClicked()
    {
        var waiting = ScreenManager.Await();
        _searchButton.OverrideInteractable(false);
        Manager.RequestLookupPlayer(_nameEntered, waiting.Then<AllianceProfile>(_ =>
        {
            Show(Manager.LookupPlayers);
            if (_data.Count == 0)
                Manager.ShowMessagePopup(Manager.Texts.ErrorTitleLocale, Manager.Texts.PlayerIsAlreadyInAllianceTooltipContext, MessageBox.ButtonLayoutMode.Ok, null);
        }, _ => _searchButton.OverrideInteractable(true), _ =>
        {
            _searchButton.OverrideInteractable(true);
            if (!waiting.IsTooLate)
                Manager.ShowMessagePopup(Manager.Texts.AllianceNoAccountFoundTitleContext, Manager.Texts.AllianceNoAccountFoundContext, MessageBox.ButtonLayoutMode.Ok, null);
        }));
    }

    void Show(List<UserProfile> players)
    {
        _data.Clear();
        _data.AddRange(players.Select(static player => new AllianceSendInviteListWidgetContext(player)));
        _scroller.ClearAndGenerateContents(this, _data);
        _animator.SetBoolSafe(HasPlayers, _data.Count > 0);
        // A single player found is the one that was meant.
        if (_data is [var only])
            only.IsSelected = true;
        ShowSelection();
    }

    void ShowSelection()
    {
        var obstacle = _data.Find(static player => player.IsSelected) is { Profile: var chosen } ? Manager.ObstacleOfInviting(chosen) : NobodyChosen;
        _sendInviteButton.OverrideInteractable(obstacle == null);
        _sendInviteButton.SetOffReason(obstacle);
        canvasController.RefreshAppearance();
    }

    void OnSendInviteButtonClicked()
    {
        if (_data.Find(static player => player.IsSelected) is not { } player)
            return;

        // A toast tells those who have gone on.
        Manager.SendInvite(player.Profile.UserId, ScreenManager.Await().Then<AllianceProfile>(_ =>
            Manager.ShowMessagePopup(_messageBoxTitleContext, new LocaleTextContext(_messageBoxDescriptionContext) { TextParameters = [player.Profile.Name] }, MessageBox.ButtonLayoutMode.Ok, null)));
    }
}
