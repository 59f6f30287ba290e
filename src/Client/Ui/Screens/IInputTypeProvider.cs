namespace Vantro.Client.UI;

/// <summary>An input module that selects elements for several players itself.</summary>
public interface IInputTypeProvider
{
    bool IsKeyboard { get; }
    bool IsJoypad { get; }
    bool IsTouch { get; }
    bool IsMouse { get; }
    int PointersCount { get; }
    bool IsPlayerInputChanged { get; }

    void SelectControl(int playerIndex, SceneObject target);
    void ClearControl(int playerIndex);
}
