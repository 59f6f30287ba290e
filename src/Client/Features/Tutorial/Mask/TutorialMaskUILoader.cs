namespace Vantro.Orvex.Tutorial;

/// <summary>The screen that leaves only one thing bright.</summary>
public class TutorialMaskUILoader : LoadAndShowUI<TutorialContext>;
