using System.Numerics;

namespace Vantro.Orvex.WaveDefense;

/// <summary>The place that is defended, as the map and bars see it: it stands in the middle of its system, and has a hull.</summary>
public class WaveDefenseCentralEntityData : IVisibleLocationData, IStatData
{
    readonly StatType[] _supportedStats = [StatType.CurrentHullHP];
    WaveDefenseCentralEntityHealthData? _waveDefenseCentralEntityHealthData;
    GalaxyNode _galaxyNode = GalaxyNode.InvalidNode;
    WaveDefenseData? _waveDefenseData;

    public long ID => _galaxyNode.ID;
    public long Id => ID;
    public Vector3 GalaxyPosition => _galaxyNode.GalaxyPosition;
    public Vector3 SystemPosition => _galaxyNode.SystemPosition;
    public NodeAddress Address => _galaxyNode.Address;
    public bool Static => _galaxyNode.Static;
    public bool MinorData => _galaxyNode.MinorData;

    public void SetData(WaveDefenseData? waveDefenseData)
    {
        if (waveDefenseData?.ChallengeSpec is not { } spec)
            return;

        var left = waveDefenseData.OngoingChallenge?.CentralEntityHp ?? spec.MaxAllowedDamage;
        if (_waveDefenseData == waveDefenseData && _waveDefenseCentralEntityHealthData != null)
        {
            _waveDefenseCentralEntityHealthData.SetHP(left);
            return;
        }

        (_waveDefenseData, _galaxyNode) = (waveDefenseData, waveDefenseData.GalaxyNode);
        _waveDefenseCentralEntityHealthData = new WaveDefenseCentralEntityHealthData(left, spec.MaxAllowedDamage);
    }

    public IProgressData GetStat(StatType type)
    {
        if (_waveDefenseCentralEntityHealthData != null)
            return _waveDefenseCentralEntityHealthData;
        Debug.LogError("WaveDefenseCentralEntityData.GetStat(): _waveDefenseCentralEntityHealthData is null!");
        return ProgressData.One;
    }

    public IProgressData GetStat(StatType type, int level) => _waveDefenseCentralEntityHealthData ?? ProgressData.One;
    public IProgressData GetStat(StatType type, int level, int tier) => _waveDefenseCentralEntityHealthData ?? ProgressData.One;
    public StatType[] GetSupportedStats() => _supportedStats;

    public Vector3 GetRelativePosition(NodeDepth depth) => depth == NodeDepth.Galaxy ? GalaxyPosition : SystemPosition;

    public bool Equals(ILocationData? other) => other?.ID == ID;
}
