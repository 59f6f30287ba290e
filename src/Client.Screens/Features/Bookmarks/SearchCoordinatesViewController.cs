using System.Collections;
using System.Globalization;
using System.Linq;
using System.Numerics;

namespace Vantro.Orvex.Bookmarks;

/// <summary>Leads to a star system by its name, and to a place within it by two numbers.</summary>
public class SearchCoordinatesViewController : ViewController<CoordinateSearchContext>
{
    const int NameLimit = 25;
    const int NumberLimit = 20;

    [Stored] TextField _systemNameInput;
    [Stored] TextField _xCoordInput;
    [Stored] TextField _yCoordInput;
    [Stored] Button _searchButton;

    /// <summary>Says that there is no such system.</summary>
    [Stored] SceneObject _error;

    /// <summary>Stars whose names contain what was typed.</summary>
    [Stored] TextSuggestionListWidget _suggestions;

    TextSuggestionListWidgetContext _typed = null!;

    static SystemNameTextSuggester Names => TextSuggestionManager.SystemNames;

    /// <summary>Whoever comes here wants to type a name, and its letters would be shortcuts otherwise.</summary>
    public override bool ResetFocus()
    {
        _systemNameInput.Focus();
        return true;
    }

    protected override void OnCreated()
    {
        base.OnCreated();
        (_systemNameInput.Limit, _xCoordInput.Limit, _yCoordInput.Limit) = (NameLimit, NumberLimit, NumberLimit);
        _systemNameInput.Validate += TextInputUtils.AlphaNumericPunctuationInputValidation;
        _systemNameInput.Changed.Add(Suggest);
        _systemNameInput.Submitted.Add(Submit);
        _searchButton.Clicked.Add(OnSearchButtonClicked);
    }

    protected override void OnDidBindCanvasContext()
    {
        if (!Names.IsInitialized)
            Names.Initialize();
        _typed = new TextSuggestionListWidgetContext { ShouldPopulateListAtStart = false, TextSuggester = Names, OnTextSuggestionButtonPressed = Choose };
        _suggestions.BindDataContext(this, _typed);
        _systemNameInput.Text = "";
        _xCoordInput.Text = m_context.DefaultXCoordinate;
        _yCoordInput.Text = m_context.DefaultYCoordinate;
        _error.SetActive(false);
        _searchButton.Interactable = false;
    }

    protected override void OnAboutToReleaseCanvasContext()
    {
        _suggestions.ReleaseDataContext();
        Names.Clear();
    }

    void Suggest(string text)
    {
        _suggestions.SceneObject.SetActive(text.Length > 0);
        _typed.CurrentTypedText = text.Trim();
        _error.SetActive(text.Length > 0 && Names.SuggestionsDataStatus == DataStatus.Done && _typed.SuggestionIndices.Count == 0);
        _searchButton.Interactable = _typed.CurrentTypedText.Length > 0 && !_error.ActiveSelf;
    }

    void Choose(string name)
    {
        _systemNameInput.Text = name;
        _suggestions.SceneObject.SetActive(false);
        _error.SetActive(false);
    }

    /// <summary>After a wrong name the player goes on typing.</summary>
    void Submit(string text)
    {
        OnSearchButtonClicked();
        if (_error.ActiveSelf)
            StartRoutine(FocusAgain());
    }

    IEnumerator FocusAgain()
    {
        yield return null;
        _systemNameInput.Focus();
    }

    /// <summary>Takes the only name that is suggested.</summary>
    void OnSearchButtonClicked()
    {
        var typed = _systemNameInput.Text.Trim();
        if (Names.SuggestionsDataStatus == DataStatus.Done && Names.GetNodeIdForSystemName(typed) == 0 && Names.RetrieveSuggestions(typed, 2) is [var only])
            Choose(only);
        if (GameWorldManager.Instance.Galaxy is not { } galaxy || !galaxy.TryGetGalaxyNodeWithId(Names.GetNodeIdForSystemName(_systemNameInput.Text.Trim()), out var system))
        {
            _error.SetActive(true);
            return;
        }

        var isGalaxy = !system.IsViewable || string.IsNullOrWhiteSpace(_xCoordInput.Text) && string.IsNullOrWhiteSpace(_yCoordInput.Text);
        var (address, position) = isGalaxy
            ? (NodeAddress.GalaxyAddress, system.GalaxyPosition)
            : (system.Address, new Vector3(ParsePositionInput(_xCoordInput.Text), 0, ParsePositionInput(_yCoordInput.Text)));
        if (!isGalaxy && position != Vector3.Zero)
            NavigationManager.SetPlaceToMark(address, position);
        FleetsManager.Instance.OnViewLocationInSpace(address, position, false, null, isGalaxy ? system.ID : 0, false);
    }

    /// <summary>Reads a number as players write it, with a point or a comma, and in the digits of their script; 0 for what is no number.</summary>
    static float ParsePositionInput(string text)
    {
        // Some keyboards put an invisible sign before a minus.
        var plain = string.Concat(text.Where(static sign => char.GetUnicodeCategory(sign) != UnicodeCategory.Format).Select(Plain));
        return float.TryParse(plain.Trim(), NumberStyles.Float, CultureInfo.InvariantCulture, out var number) && float.IsFinite(number) ? number : 0;

        static char Plain(char sign) => sign switch
        {
            ',' or '\u066B' or '\uFF0C' or '\uFF0E' => '.',
            '\u2212' or '\uFF0D' => '-',
            _ => CharUnicodeInfo.GetDecimalDigitValue(sign) is >= 0 and var digit ? (char)('0' + digit) : sign,
        };
    }
}
