namespace Vantro.Orvex.Dialogue;

/// <summary>The screen on which people talk.</summary>
public class DialogueLoadAndShow : LoadAndShowUI<DialogueData>;
