using System.Collections.Generic;

namespace Vantro.Orvex.ServerTransfer;

/// <summary>The servers of a region, and where the player lives now.</summary>
public class ServerTransferViewController : ViewController<ServerTransferContext>, IDataContextProvider
{
    const int LongestName = 25;

    [Stored] GenericButtonWidget _infoButton;
    [Stored] TextLocalizer _homeRegion;
    [Stored] TextLocalizer _homeServer;
    [Stored] ImageSelector _homePicture;
    [Stored] SmartScroller _serverList;
    [Stored] GenericHudResourcesWidget _resourceBar;
    [Stored] GenericButtonWidget _searchButton;
    [Stored] GenericLoadAndShowUI _searchPopup;
    [Stored] ServerTransferLocaleSettings _localeSettings;
    [Stored] Dropdown _regionDropdown;

    readonly InputFieldPopupViewControllerContext _search = new();
    GenericInfoPopupContext? _info;
    bool _isFiltered;

    static ServerNameTextSuggester Names => TextSuggestionManager.ServerNames;

    long SearchIdentifier => _searchButton.GetHashCode();

    protected override void OnDidBindCanvasContext()
    {
        _homeRegion.SetContext(CanvasContext.HomeRegionContext);
        _homeServer.SetContext(CanvasContext.HomeServerContext);
        if (CanvasContext.HomeServerContext.IdentifierParameters is { } home)
            _homePicture.SetIdentifierParams(home);
        PrepareSearch();
    }

    protected override void OnAboutToReleaseCanvasContext()
    {
        if (Names.IsInitialized)
            Names.Clear();
    }

    protected override void AboutToShow()
    {
        _info = new GenericInfoPopupContext { Title = _localeSettings.InfoPopupTitleContext, Narrative = _localeSettings.InfoPopupNarrativeContext };
        OnClick(_infoButton, ShowInfo);
        _regionDropdown.SetOptions(CanvasContext.DropdownData, CanvasContext.SelectedRegionIndex);
        Hear(ref _regionDropdown.OnSelectedOptionChangeEvent, OnDropdownSelectionChangedHandler);
        ShowServers();
        ShowResources();
        Hear(ref CanvasContext.ResourcesUpdated, ShowResources);
        Hear(ref CanvasContext.FilteredServerListEvent, ShowServers);
        Hear(ref CanvasContext.DropdownFilterChangedEvent, ShowServers);
        OnClick(_searchButton, OnSearchButtonClicked);
        ShowSearchLabel();
    }

    protected override void AboutToHide()
    {
        _serverList.ClearContents();
        if (_isFiltered)
            ClearFilter();
    }

    void PrepareSearch()
    {
        NameSearch();
        _search.OnValidateInput = TextInputUtils.AlphaNumericPunctuationInputValidation;
        _search.CharacterLimit = LongestName;
        _search.CanConfirmInvalidText = false;
        _search.ConfirmOnSuggestionClicked = true;
        _search.OnSuggestionsConfirmed = NameInputFieldConfirmed;
        _search.OnClosed = OnInputFieldClosed;
        if (!Names.IsInitialized)
            Names.Initialize(CanvasContext.GetServerInstances(), _localeSettings.ServerNameContext, CanvasContext.SelectedRegionCode);
        _search.TextSuggestionListContext = new TextSuggestionListWidgetContext
        {
            TextSuggester = Names, LoadingSuggestionsTextLocaleContext = _localeSettings.LoadingServerSuggestionsContext,
            NoSuggestionsTextLocaleContext = _localeSettings.NoServerSuggestionsFoundContext
        };
    }

    void NameSearch() => _search.TitleLocaleContext = new LocaleTextContext(_localeSettings.SearchServerTitleContext)
    {
        TextParameters = [CanvasContext.SelectedRegionTextContext is { } region ? LocaleUtilities.Localize(region, false, false) : ""]
    };

    void ShowInfo() => Popups.ShowInfoBox(_info!);

    void ShowServers() => _serverList.ClearAndGenerateContents(this, CanvasContext.Servers);

    void ShowResources()
    {
        _resourceBar.BindDataContext(this, CanvasContext.HudResourceData);
        _resourceBar.RefreshAppearance();
    }

    void ShowSearchLabel() => _searchButton.OverrideTextContext(_isFiltered ? _localeSettings.ClearSearchServerContext : _localeSettings.SearchServerContext);

    void OnSearchButtonClicked()
    {
        if (_isFiltered)
        {
            ClearFilter();
            return;
        }

        SemaphoreManager.RaiseSemaphore((int)SectionID.ServerTransfer, SearchIdentifier);
        _search.TextSuggestionListContext!.CurrentTypedText = "";
        _searchPopup.LoadAndShowWithContext(_search);
    }

    void OnInputFieldClosed()
    {
        EndSearch();
        ClearFilter();
    }

    void NameInputFieldConfirmed(string text, List<int> suggestionIndices)
    {
        EndSearch();
        if (text == "")
        {
            ClearFilter();
            return;
        }

        CanvasContext.FilterServerList(suggestionIndices);
        _isFiltered = suggestionIndices.Count > 0;
        ShowSearchLabel();
    }

    void EndSearch() => SemaphoreManager.ClearSemaphore((int)SectionID.ServerTransfer, SearchIdentifier);

    void ClearFilter()
    {
        _isFiltered = false;
        CanvasContext.ClearServerListFilter();
        ShowSearchLabel();
    }

    void OnDropdownSelectionChangedHandler(int newIndex, int oldIndex)
    {
        CanvasContext.SelectedRegionIndex = newIndex;
        if (Names.IsInitialized)
            Names.SwapRegion(CanvasContext.SelectedRegionCode);
        _isFiltered = false;
        NameSearch();
        ShowSearchLabel();
    }
}
