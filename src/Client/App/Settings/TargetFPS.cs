/*
 * Frame rates whose numeric values are the rates themselves, with -1 for no cap.
 */
namespace Vantro.OrvexPlatform.Models;

public enum TargetFPS
{
    Uncapped = -1, FPS30 = 30, FPS60 = 60
}
