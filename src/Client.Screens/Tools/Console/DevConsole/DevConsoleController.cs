namespace Vantro.Client.Tools;

/// <summary>
/// Reads, changes and calls whatever the running game holds, by a path such as "master.MasterSceneController.ToggleDevConsole()". Both shift
/// keys together open and close it.
/// </summary>
public class DevConsoleController : Behaviour
{
    [Stored] DevConsoleInput _input;
    [Stored] DevConsolePopulator _populator;
    [Stored] AutoSuggestController _autoSuggestController;
    [Stored] Button _clearButton;
    [Stored] Button _goBackInHistoryButton;
    [Stored] Button _goForwardInHistoryButton;

    protected override void OnCreated()
    {
        foreach (var part in new DevConsoleElement[] { _input, _populator, _autoSuggestController })
            part.SetDevConsoleController(this);
        _clearButton.Clicked.Add(Clear);
        _goBackInHistoryButton.Clicked.Add(GoBackInHistory);
        _goForwardInHistoryButton.Clicked.Add(GoForwardInHistory);
    }

    public void AddLog(string log) => _populator.AddLog(log);

    /// <inheritdoc cref="AutoSuggestController.FirstSuggestion"/>
    public string? FirstSuggestion => _autoSuggestController.FirstSuggestion;

    public void AddAutoSuggestItems(object? obj, string begun) => _autoSuggestController.AddAutoSuggestItems(obj, begun);

    /// <summary>Goes on from the object on view to one of its members.</summary>
    public void ProcessAutoSuggestActivation(string objectName) => _input.ParseAutoCorrectText(objectName);

    public void GoBackInHistory() => _input.ReplaceInputTextWithPreviousCommand();

    public void GoForwardInHistory() => _input.ReplaceInputTextWithNextCommand();

    public void Clear()
    {
        _populator.Clear();
        _input.Clear();
    }
}
