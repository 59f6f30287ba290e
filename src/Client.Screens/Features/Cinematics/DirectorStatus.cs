namespace Vantro.Client.Cinematic;

public enum DirectorStatus
{
    Unknown = -1, Uninitialized, Idle, Loading,

    /// <summary>The storyboard is switched off and kept.</summary>
    Sleep, Ready, Playing
}
