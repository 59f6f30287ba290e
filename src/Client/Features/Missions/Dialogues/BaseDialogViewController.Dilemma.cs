using System.Globalization;

namespace Vantro.Orvex.Dialogue;

/// <summary>The player decides how the mission goes on.</summary>
public partial class BaseDialogViewController
{
    DilemmaData? _currentDilemma;

    public void ProcessDilemma(DilemmaData dilemma)
    {
        _currentDilemma = dilemma;
        WaitForPlayer(canSkip: false);
        // A decision can't be taken back, and one goes on through a talk with a press anywhere.
        _steady.TakeLatePresses(untilTheyRest: true);
        m_canvasController.Show((int)Entry.Dilemma);
        _dilemmaHandler.OnNextObjectiveSelected += OnDilemmaChoiceMade;
        _dilemmaHandler.ShowDilemma(dilemma);
        ChangeText(dilemma.QuestionTranslationID);
        _activeChunk = dilemma.DialogueChunk;
        SwitchCharacters(dilemma.CharacterPosition);
    }

    public void OnDilemmaChoiceMade(int index)
    {
        if (_currentDilemma is not { } dilemma || index < 0 || index >= dilemma.NextObjectives.Length)
            return;

        _skipButton.Interactable = true;
        _dilemmaHandler.OnNextObjectiveSelected -= OnDilemmaChoiceMade;
        MissionManager.Instance.CompleteObjective(dilemma.CurrentMissionID, index);
        var chosen = dilemma.NextObjectives[index]?.Objective;
        if (chosen?.ObjectiveStart is { DialogueChunks: [{ TransIds.Count: > 0 }, ..] } words)
            MissionManager.Instance.ForcePrependDialogue(words);
        else
            Debug.LogError("BaseDialogViewController - OnNextObjectiveHandle Dilemma choice has no start dialog! ObjectiveID " + chosen?.Id.ToString(CultureInfo.InvariantCulture));
        _textProcessed = true;
    }

    void ForgetDilemma()
    {
        _currentDilemma = null;
        _dilemmaHandler.OnNextObjectiveSelected -= OnDilemmaChoiceMade;
        _dilemmaHandler.Clear();
    }
}
