using System;

namespace Vantro.Engine;

/// <summary>Named balances of the sound tree, between which the game moves.</summary>
public sealed class AudioMixer : SettingsAsset
{
    [Stored] private AudioSnapshot[] snapshots = [];

    public AudioSnapshot? FindSnapshot(string name) => Array.Find(snapshots, s => s.Name == name);
}
