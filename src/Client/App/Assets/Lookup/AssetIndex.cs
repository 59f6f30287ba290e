using System;

namespace Vantro.Client.AssetLookup;

/// <summary>A table from keys to assets. The game finds it by the type of its entries; the bundle that holds it names no code.</summary>
public abstract class AssetIndex : SettingsAsset
{
    public virtual KeyTypes PrimaryKey => KeyTypes.Long;
    public virtual Type EnumType => typeof(Enum);
    public abstract Array Entries { get; }

    /// <summary>Several tables may have entries of one type when this tells them apart.</summary>
    public virtual bool HasDefinitionSubType => false;

    public virtual long DefinitionSubType => -1;
    public abstract Type EntryType { get; }

    public abstract void ReleaseAll();
}
