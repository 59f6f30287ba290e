namespace Vantro.Client.Cinematic;

/// <summary>What a director needs to know of a storyboard. Derive from <see cref="StoryboardBase{T}"/>.</summary>
public abstract class StoryboardBase : Behaviour
{
    /// <summary>How many actors are on their way.</summary>
    protected int _isLoading;

    public virtual bool IsLoading => _isLoading > 0;

    public abstract void SetDirector(CinematicDirector director);

    /// <summary>Takes the camera; from here on the player sees it.</summary>
    public abstract void SetCamera();

    public abstract void ResetStoryboard();

    public abstract void LoadAssets();

    /// <summary>The player has seen enough.</summary>
    public abstract void TrySkipSequence();
}
