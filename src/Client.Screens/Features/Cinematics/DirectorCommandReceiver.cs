namespace Vantro.Client.Cinematic;

/// <summary>Does something while a storyboard is in a state or a group of states.</summary>
public abstract class DirectorCommandReceiver : AnimatorStateListener
{
    protected CinematicDirector? _director;

    public void RegisterDirector(CinematicDirector director) => _director = director;

    /// <summary>The storyboard begins anew, or the player has left.</summary>
    public virtual void ResetStoryboard()
    {
    }
}
