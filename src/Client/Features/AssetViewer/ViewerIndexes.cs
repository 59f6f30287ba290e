using System;

namespace Vantro.Orvex.AssetViewer;

/// <summary>Tables of the backgrounds that pictures of things can have; 0 is for things without one of their own.</summary>
public class BackgroundIndex : AssetIndex<BackgroundDefinition>;

public class BackgroundDefinition : AssetDefinition;

public class MissionPropIndex : AssetIndex<MissionPropDefinition>;

public class MissionPropDefinition : AssetDefinition;

public class SystemPropIndex : AssetIndex<SystemPropDefinition>;

public class SystemPropDefinition : AssetDefinition;

/// <summary>What the viewer itself is made of.</summary>
public class PrefabIndex : AssetIndex<PrefabDefinition>
{
    public enum AvailablePrefabs
    {
        AssetViewerContainer, AssetViewerFadeMaterial, PixelMaterial
    }

    public override KeyTypes PrimaryKey => KeyTypes.Enum;
    public override Type EnumType => typeof(AvailablePrefabs);
}

public class PrefabDefinition : AssetDefinition;
