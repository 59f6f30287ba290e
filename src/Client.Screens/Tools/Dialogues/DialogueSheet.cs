namespace Vantro.Client.Tools;

/// <summary>Plays each kind of dialogue for developers, beside the log of the mission that they belong to.</summary>
public sealed class DialogueSheet : Behaviour, IDataContextProvider, IDialogueCTAHandler
{
    [Stored] MissionDialogueWidget _log;
    [Stored] DialogueCTAButtonSpawner _ends;

    /// <summary>The first answer of the decision.</summary>
    [Stored] DilemmaPanelWidget _answer;

    SpokenWords Words => field ??= new SpokenWords();

    protected override void OnStarted()
    {
        _log.BindDataContext(this, new SpokenWords().Played());
        _log.RefreshAppearance();
        _answer.BindDataContext(this, Words.Decision.DialogueObjective!.DilemmaObj!.NextObjectives[0]!);
        _answer.OnAcceptClicked += _ => Play("decision");
        SetData(ButtonAction.Visit);
    }

    public void Play(string kind) => DialogueSystem.BeginDialogue(kind switch
    {
        "favour" => Words.Favour,
        "decision" => Words.Decision,
        _ => Words.Report
    }, DialogueType.DEFAULT);

    /// <param name="dataObject">Which button stands there.</param>
    public void SetData(object dataObject)
    {
        _ends.ClearButtons();
        _ends.SpawnButton((ButtonAction)dataObject, () => HandleCTA((ButtonAction)dataObject));
    }

    public void HandleCTA(ButtonAction buttonAction) => SetData(buttonAction == ButtonAction.Visit ? ButtonAction.Collect : ButtonAction.Visit);
}
