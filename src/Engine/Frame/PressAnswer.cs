namespace Vantro.Engine;

/// <summary>Runs the frames, and says when the next picture needn't wait for its time: the player pressed something, and what comes of it stands.</summary>
public sealed class PressAnswer
{
    /// <summary>Seconds after a press in which the player looks for what comes of it.</summary>
    private const float Attention = 0.5f;

    /// <summary>Seconds between two pictures at least, since each of them keeps the rest from coming.</summary>
    private const float Pause = 1 / 60f;

    private float sincePress = Attention;
    private float sincePicture;
    private bool isNew;
    private bool isComing;
    private bool isUnderWay;

    public bool Stands => !Activity.IsHasty && (isNew || isComing && !isUnderWay && sincePicture >= Pause);

    public void Press() => (sincePress, isNew) = (0, true);

    public void Step(float seconds)
    {
        // What ended during the frame is only seen in the next one.
        isUnderWay = !Activity.IsIdle;
        Loop.Step(seconds);
        sincePress += seconds;
        sincePicture += seconds;
        isComing |= sincePress < Attention && (isUnderWay || Activity.IsHasty);
    }

    /// <summary>The player sees all there is.</summary>
    public void Show() => (sincePicture, isNew, isComing) = (0, false, false);
}
