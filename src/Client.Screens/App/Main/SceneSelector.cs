namespace Vantro.Orvex.Core;

/// <summary>Begins with a section of its own when the game is started from another than the first scene.</summary>
public class SceneSelector : Behaviour
{
    [Stored] SectionID _initialSection;

    protected override void OnStarted() => _initialSection.Enter();
}
