namespace Vantro.Engine.Input;

public enum GestureState
{
    Possible,
    Began,
    FailedOrEnded,

    /// <summary>Goes on and is reported with each movement.</summary>
    RecognizedAndStillRecognizing,
    Recognized,
}
