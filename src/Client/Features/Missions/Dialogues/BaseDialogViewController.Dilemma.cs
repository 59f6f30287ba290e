using System.Globalization;

namespace Vantro.Orvex.Dialogue;

/// <summary>The player decides how the mission goes on.</summary>
public partial class BaseDialogViewController
{
    const float Care = 1.5f;

    DilemmaData? _currentDilemma;

    public void ProcessDilemma(DilemmaData dilemma)
    {
        _currentDilemma = dilemma;
        WaitForPlayer(canSkip: false);
        // A decision can't be taken back, and its buttons stand where one has just clicked on through the talk.
        _steady.TakeLatePresses(Care, untilTheyRest: true);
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
