namespace Vantro.Orvex.Videos;

sealed class SimpleVideoPlayerOptions(VideoPlayer videoPlayer) : IVideoOptions
{
    public Texture? TargetTexture => videoPlayer.Picture;
    public bool PlayOnAwake { get => videoPlayer.PlayOnAwake; set => videoPlayer.PlayOnAwake = value; }
    public bool WaitForFirstFrame { get => videoPlayer.WaitForFirstFrame; set => videoPlayer.WaitForFirstFrame = value; }
    public bool SkipOnDrop { get => videoPlayer.SkipOnDrop; set => videoPlayer.SkipOnDrop = value; }
    public bool Loop { get => videoPlayer.Loops; set => videoPlayer.Loops = value; }
    public VideoAspectRatio VideoAspectRatio { get; set; } = VideoAspectRatio.FitInside;
    public long Frame { get => videoPlayer.Frame; set => videoPlayer.Frame = value; }
    public bool IsPrepared => videoPlayer.IsPrepared;
    public bool IsPlaying => videoPlayer.IsPlaying;
    public bool IsPaused => videoPlayer.IsPaused;
    public ulong FrameCount => (ulong)videoPlayer.FrameCount;
    public float FrameRate => videoPlayer.FrameRate;
}
