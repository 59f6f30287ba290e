namespace Vantro.Orvex.Dialogue;

/// <summary>A screen on which people talk. Whoever plays a dialogue hands it speeches and lines, and waits until the player has read each.</summary>
public interface IDialogueHandler : IActionHandler
{
    /// <param name="numTexts">Lines of the whole dialogue.</param>
    /// <param name="action">What may be done at its end.</param>
    void Init(DialogueChunk firstChunk, int numTexts, IActionData? action);

    void ChangeCharacter(DialogueChunk newChunk, bool firstChange);
    void ProcessText(long dialogueTextId);
    void ProcessDilemma(DilemmaData dilemma);
    bool TextProcessed();
    void TriggerSkip();
    void ResetContents();
}
