using System.Collections.Generic;

namespace Vantro.Orvex.Alliances;

/// <summary>Alliances that the player could join: those that would suit, or those with the words that were typed.</summary>
public class AllianceJoinViewController : AlliancePage
{
    const int Unset = -1;

    static readonly int IsLoading = NameHash.Of("IsLoading");
    static readonly int IsEmpty = NameHash.Of("IsEmpty");

    [Stored] InputFieldWidget _searchInputField;
    [Stored] GenericButtonWidget _searchButton;
    [Stored] BaseListContainer _joinListScroller;
    [Stored] CarouselPositionHelper _carouselPositionHelper;
    [Stored] Animator _loadingAnimator;

    readonly InputFieldContext _searchInputFieldContext = new();
    string _searchText = "";

    /// <summary>What is looked for just now.</summary>
    string? _searched;
    int _search;

    static AllianceManager Manager => AllianceManager.Instance;

    protected override void Open()
    {
        AlliancePlatformService.OnRetrieveAllianceListProfilesSuccess += UpdateJoinList;
        AlliancePlatformService.OnRetrieveAllianceListProfilesFail += OnFailedRetrieveAllianceList;
        OnClick(_searchButton, OnSearchButtonClicked);
        _searchText = "";
        _searchInputFieldContext.InitialText = "";
        _searchInputFieldContext.PlaceholderText = LocaleUtilities.Localize(new LocaleTextContext("search_prompt", "alliances"), false, false);
        _searchInputFieldContext.OnInputFieldValueChanged = text => _searchText = text;
        _searchInputFieldContext.OnValidateInput = AllianceManager.OnNameInputFieldValidate;
        _searchInputField.BindDataContext(this, _searchInputFieldContext);
        _searchInputField.CharacterLimit = Manager.GetAllianceConfig()?.NameSizeLimit ?? Manager.Texts.NameFallbackCharacterLimit;
        _searchInputField.Submitted.Add(OnSubmitted);
        _searchInputField.RefreshAppearance();
        Manager.ClearSearchMatchingAlliances();
        _searched = null;
        _carouselPositionHelper.RestoreCarouselPosition();
        OnSearchButtonClicked();
    }

    protected override void Close()
    {
        AlliancePlatformService.OnRetrieveAllianceListProfilesSuccess -= UpdateJoinList;
        AlliancePlatformService.OnRetrieveAllianceListProfilesFail -= OnFailedRetrieveAllianceList;
        if (CarouselIndexPositionManager.Initialized)
        {
            if (_searchText != "")
                CarouselIndexPositionManager.Instance.ClearCarouselIndexPosition(CarouselId.Alliances);
            else
                _carouselPositionHelper.StoreWhatIsSeen();
        }

        _searchInputField.Submitted.Remove(OnSubmitted);
        _searchInputField.ReleaseDataContext();
    }

    void OnSubmitted(string text) => OnSearchButtonClicked();

    /// <summary>Finds the suitable ones when no words are given.</summary>
    void OnSearchButtonClicked()
    {
        var words = _searchText.Trim();
        if (_searched == words)
            return;

        _searched = words;
        // An answer to a search that the player has left behind says nothing.
        var search = ++_search;
        var callbacks = new CallbackContainer<List<AllianceProfile>>(_ => EndSearch(search), _ => EndSearch(search), CallbackErrorHandling.HandleError);
        if (words.Length > 0)
        {
            _carouselPositionHelper.SetScrollerStartingIndexPosition(0);
            Manager.RequestAllianceIDsMatchingCriteria(words, words, TutorialManager.IsActive, Unset, Unset, callbacks);
        }
        else
            Manager.SearchPlayerMatchAlliances(TutorialManager.IsActive, callbacks);
        // Those of the last search aren't what was looked for.
        Manager.ClearSearchMatchingAlliances();
        UpdateJoinList();
    }

    void EndSearch(int search)
    {
        if (search != _search || !IsActiveAndEnabled)
            return;
        _searched = null;
        UpdateJoinList();
    }

    void OnFailedRetrieveAllianceList(bool requestSuccessful)
    {
        Manager.ClearSearchMatchingAlliances();
        _searched = null;
        UpdateJoinList();
    }

    void UpdateJoinList()
    {
        var alliances = Manager.MatchingAlliances;
        _loadingAnimator.SetBoolSafe(IsLoading, alliances.Count == 0 && _searched != null);
        _loadingAnimator.SetBoolSafe(IsEmpty, alliances.Count == 0 && _searched == null);
        _joinListScroller.ClearAndGenerateContents(this, alliances);
    }
}
