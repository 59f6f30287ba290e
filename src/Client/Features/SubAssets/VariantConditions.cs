/*
 * Compares the device's quality setting with the one each subclass passes in. SubAssetSpawner
 * registers all three under their short names, which pieces list by default.
 */
namespace Vantro.Orvex.SubAssets;

/// <summary>For pieces that only devices of one quality show.</summary>
public abstract class VariantCondition(QualityManagerSetting quality) : SpawnCondition
{
    protected override bool IsTrue => QualityManager.Instance.QualitySetting == quality;
}

public sealed class HDVariantCondition() : VariantCondition(QualityManagerSetting.HD);

public sealed class MDVariantCondition() : VariantCondition(QualityManagerSetting.MD);

public sealed class LDVariantCondition() : VariantCondition(QualityManagerSetting.LD);
