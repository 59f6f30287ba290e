using System.Linq;

namespace Vantro.Orvex.Alliances;

/// <summary>Lets a member choose how the alliance stands to another one.</summary>
public class AllianceDiplomacyStatusViewController : ViewController<AllianceProfile>, IDataContextProvider
{
    const string _diplomacyColorFormatString = "Diplomacy/text_colour_{0}";

    const string SetStatusRequest = "set_alliance_diplomacy_status";

    static readonly int _setCurrentStatusRequestHashCode = NameHash.Of(SetStatusRequest);
    static readonly int _diplomacyStatusParameter = NameHash.Of("IsCurrentStatus");

    [Stored] VisibilityController visibilityController;
    [Stored] Animator _diplomacyStatusAnimator;
    [Stored] TextLocalizer _diplomacyStatusHeaderText;
    [Stored] TextLocalizer _diplomacyCurrentStatusText;
    [Stored] TextLocalizer _diplomacyStatusMessageText;
    [Stored] MessageBoxContext _diplomacyLimitPopup;

    /// <summary>A box whose button leads to the list, where a place can be freed.</summary>
    [Stored] MessageBoxContext _diplomacyLimitWithButtonPopup;
    [Stored] GenericButtonWidget _setStatusButton;

    /// <summary>One toggle for each <see cref="AllianceDiplomacyStatus"/>.</summary>
    [Stored] GenericToggleGroup _statusItemGroup;

    readonly LocaleTextContext _diplomacyStatusHeaderContext = new("diplomacy_status_header", "alliances");
    readonly LocaleTextContext _setStatusContext = new("diplomacy_set_status", "alliances");
    GenericButtonContext[]? _contexts;
    int _cachedCurrentDiplomacyIndex;
    int _selectedDiplomacyIndex;

    static AllianceManager Alliances => AllianceManager.Instance;

    protected override void OnDidBindCanvasContext()
    {
        _cachedCurrentDiplomacyIndex = (int)CanvasContext.DiplomacyStatus;
        _setStatusButton.OverrideTextContext(_setStatusContext);
        _setStatusButton.SemaphoreButtonListener.SetSemaphoreIdentifiers(_setCurrentStatusRequestHashCode, 0);
        OnClick(_setStatusButton, SetDiplomacyStatus);
        _diplomacyStatusHeaderText.SetContext(_diplomacyStatusHeaderContext);
        _contexts ??= [.. _statusItemGroup.ToggleWidgets.Select(static (_, status) => new GenericButtonContext { Interactable = true,
            OverrideLabelConfiguration = true, MainTextContext = NameOf(status) })];
        _statusItemGroup.BindDataContext(this, _contexts);
        _statusItemGroup.SetDefaultToggle(_cachedCurrentDiplomacyIndex);
        Hear(ref _statusItemGroup.ToggleElementStateChangedEvent, OnToggleElementStateChanged);
    }

    protected override void OnAboutToReleaseCanvasContext() => _statusItemGroup.ReleaseDataContext();

    protected override void AboutToShow()
    {
        Hear(ref SectionManager.Leaving, CloseWithSection);
        Hear(ref visibilityController.AboutToHideEvent, OnVisControllerAboutToHide);
        UpdateDiplomacyStatus(_cachedCurrentDiplomacyIndex);
    }

    void OnToggleElementStateChanged(GenericToggleWidget toggle, int index) => UpdateDiplomacyStatus(index);

    void UpdateDiplomacyStatus(int status)
    {
        _selectedDiplomacyIndex = status;
        _diplomacyStatusAnimator.SetBool(_diplomacyStatusParameter, status == _cachedCurrentDiplomacyIndex);
        _diplomacyCurrentStatusText.SetContext(NameOf(status));
        _diplomacyStatusMessageText.SetContext(new LocaleTextContext("diplomacy_status_message", "alliances")
        {
            ForceLocalizeParams = true,
            TextParameters =
            [
                new LocaleTextContext("shared_value_and_square_brackets_front", "shared_common") { TextParameters = [CanvasContext.Tag, CanvasContext.Name] },
                NameOf(status), GetDiplomacyColour(status).ToHex().TrimStart('#')[..6]
            ]
        });
    }

    static Color GetDiplomacyColour(int status) => ColourDatabase.GetPlatformAsset(string.Format(_diplomacyColorFormatString, status), out var colour) ? colour : Color.White;

    static LocaleTextContext NameOf(int status) => new("diplomacy_name_{0}", "alliances") { OverrideBaseIdentifier = true, IdentifierParameters = [status], ForceLocalizeParams = true };

    void SetDiplomacyStatus()
    {
        // Only a new relation needs a place.
        if (_cachedCurrentDiplomacyIndex == (int)AllianceDiplomacyStatus.Neutral && _selectedDiplomacyIndex != _cachedCurrentDiplomacyIndex && !Alliances.IsBelowDiplomaticAlliancesLimit())
        {
            TellFull();
            return;
        }

        var selected = _selectedDiplomacyIndex;
        var answer = ScreenManager.Await().Then<AllianceProfile>(_ =>
        {
            _cachedCurrentDiplomacyIndex = selected;
            Alliances.HideDiplomacyStatusPopup();
        });
        Alliances.SetDiplomacyStatus(CanvasContext.Id, selected, new SemaphoreCallbackContainer<AllianceProfile>(answer.OnSuccess, answer.OnError, _setCurrentStatusRequestHashCode, 0));
    }

    void TellFull()
    {
        if (SectionID.Alliance_Diplomacy_List.IsCurrent)
            MessageBox.Show(_diplomacyLimitPopup);
        else
            MessageBox.Show(_diplomacyLimitWithButtonPopup, static _ =>
            {
                Alliances.HideDiplomacyStatusPopup();
                SectionID.Alliance_Diplomacy_List.Enter();
            });
    }

    static void OnVisControllerAboutToHide(IVisibilityHandler popup, object? context) => Alliances.HideDiplomacyStatusPopup();
}
