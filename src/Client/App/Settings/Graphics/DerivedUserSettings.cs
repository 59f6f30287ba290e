using System.Numerics;

namespace Vantro.Client.Settings.Runtime;

// What each quality level means for the drawing of space. Pairs are for bodies far away and near.

public class IBLTextureSizeUserSetting : DerivedUserSetting<int>
{
    public override int GetDefault() => Quality switch { QualityManagerSetting.LD => 64, QualityManagerSetting.MD => 128, _ => 256 };
}

public class LensFlareAtlasSizeUserSetting : DerivedUserSetting<int>
{
    public override int GetDefault() => Quality switch { QualityManagerSetting.LD => 256, QualityManagerSetting.MD => 512, _ => 1024 };
}

public class HasDirtyLensFlareUserSetting : DerivedUserSetting<bool>
{
    public override bool GetDefault() => Quality == QualityManagerSetting.HD;
}

public class HasStarCoronaPlateUserSetting : DerivedUserSetting<bool>
{
    public override bool GetDefault() => Quality >= QualityManagerSetting.MD;
}

public class HasStarFlaresUserSetting : DerivedUserSetting<bool>
{
    public override bool GetDefault() => Quality == QualityManagerSetting.HD;
}

public class SkySphereTesselationUserSetting : DerivedUserSetting<int>
{
    public override int GetDefault() => Quality == QualityManagerSetting.HD ? 4 : 3;
}

public class PlanetTesselationUserSetting : DerivedUserSetting<Vector2>
{
    public override Vector2 GetDefault() => Quality == QualityManagerSetting.HD ? new Vector2(4, 6) : new Vector2(3, 5);
}

public class PlanetSurfaceSizeUserSetting : DerivedUserSetting<Vector2>
{
    public override Vector2 GetDefault() => Quality switch
    {
        QualityManagerSetting.HD => new Vector2(512, 2048),
        QualityManagerSetting.MD => new Vector2(256, 1024),
        _ => new Vector2(128, 512),
    };
}

public class StarfieldStarsCountUserSetting : DerivedUserSetting<int>
{
    const int Fewest = 5000;
    const int Most = 10000;

    public override int GetDefault() => Fewest + (Most - Fewest) * (int)Quality / (int)QualityManagerSetting.HD;
}

public class DisableCameraWhenBackgroundBlurredUserSetting : DerivedUserSetting<bool>
{
    public override bool GetDefault() => Quality < QualityManagerSetting.HD;
}

public class CanInterpolateBlurredBackgroundUserSetting : DerivedUserSetting<bool>
{
    public override bool GetDefault() => Quality == QualityManagerSetting.HD;
}
