using Vantro.Client.AssetLookup;
using Vantro.Client.Core;
using Vantro.Engine;

namespace Vantro.Client.Cinematics;

public enum DirectorStatus
{
    Unknown = -1, Uninitialized, Idle, Loading, Sleep, Ready, Playing
}

/// <summary>Plays storyboards.</summary>
[NotBuilt]
public class CinematicDirector : Behaviour
{
    public DirectorStatus Status => DirectorStatus.Unknown;
    public bool AnimatorIsAssigned => false;

    public void BindContext(object dataContext)
    {
    }

    public void SpawnAndActivateStoryboard(SceneObject template)
    {
    }

    public void StartPlayback()
    {
    }

    public void StopPlayback()
    {
    }

    public void ResetStoryboard()
    {
    }

    public void DeactivateActiveStoryboard()
    {
    }

    public void ClearStoryboard()
    {
    }
}

/// <summary>Where a storyboard's template lies.</summary>
public class StoryboardDefinition : AssetDefinition;
