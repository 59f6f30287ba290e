namespace Vantro.Engine;

/// <summary>Whether pictures stay sharp where they are seen from the side.</summary>
public enum AnisotropicFiltering
{
    Disable = 0,
    Enable = 1,
    ForceEnable = 2,
}
