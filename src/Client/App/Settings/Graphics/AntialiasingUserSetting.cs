using System;

namespace Vantro.Client.Settings.Runtime;

/// <summary>Samples for each pixel of an edge; 0 for none.</summary>
public class AntialiasingUserSetting : NumberUserSetting<int>
{
    const int _minMSAASamples = 0;
    const int _maxMSAASamples = 4;

    public override int GetDefault() => Samples(Math.Min(1 << (int)GameSettingsManager.QualitySetting.Get(), _maxMSAASamples));

    protected override int GetRawSetting() => Samples(Quality.Samples);
    protected override void SetRawSetting(int value) => Quality.Samples = value;

    static int Samples(int count) => count <= 1 ? _minMSAASamples : count;
}
