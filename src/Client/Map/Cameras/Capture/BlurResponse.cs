namespace Vantro.Client.CameraController;

/// <summary>How soft each of the smaller copies of a cube is.</summary>
public interface BlurResponse
{
    /// <summary>Pixels of that copy; 1 just hides its pixels.</summary>
    float GetBlurStrengthForMiplevel(int level, int maxLevels);
}
