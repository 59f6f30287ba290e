using System;
using System.Collections.Generic;
using System.Diagnostics.CodeAnalysis;

namespace Vantro.Client.Localization;

/// <summary>Whoever needs an asset asks by its identifier and needn't know which database has it. The one that was loaded last answers.</summary>
public abstract class AbstractLocalizationDatabase<TDatabase, TAsset> : AbstractLocalizationDatabase
    where TDatabase : AbstractLocalizationDatabase<TDatabase, TAsset>
{
    const string OverlayPath = "Data/GlobalSettings/SpriteDatabase.{0}";

    static readonly Dictionary<int, TDatabase> DatabaseByIdentifier = new();
    static readonly Dictionary<int, Action?> OnLoadedActions = new();

    [Stored] protected Entry[] m_assetTable = [];

    readonly Dictionary<int, TAsset> _assets = new();

    /// <summary>Calls back once, as soon as the identifier is known. Look for the asset first.</summary>
    public static void AddOnLoadedActionListener(int identifierHash, Action newAction) =>
        OnLoadedActions[identifierHash] = OnLoadedActions.GetValueOrDefault(identifierHash) - newAction + newAction;

    public static void RemoveOnLoadedActionListener(int identifierHash, Action action)
    {
        if (OnLoadedActions.ContainsKey(identifierHash))
            OnLoadedActions[identifierHash] -= action;
    }

    /// <summary>The default value for what no database has.</summary>
    public static TAsset? GetPlatformAsset(string identifier) => GetPlatformAsset(NameHash.Of(identifier));

    /// <inheritdoc cref="GetPlatformAsset(string)"/>
    public static TAsset? GetPlatformAsset(int identifierHash) => GetPlatformAsset(identifierHash, out var asset) ? asset : default;

    public static bool GetPlatformAsset(string identifier, [MaybeNullWhen(false)] out TAsset asset) => GetPlatformAsset(NameHash.Of(identifier), out asset);

    public static bool GetPlatformAsset(int identifierHash, [MaybeNullWhen(false)] out TAsset asset)
    {
        asset = default;
        return DatabaseByIdentifier.TryGetValue(identifierHash, out var database) && database.TryGetAsset(identifierHash, out asset);
    }

    public override void Load()
    {
        Append((TDatabase)this);
        if (PackagedResources.Load<TDatabase>(string.Format(OverlayPath, LanguageManager.Instance.SelectedLanguage)) is { } overlay)
            Append(overlay);
    }

    /// <summary>Null when this database has no such entry.</summary>
    public Entry? GetEntryForIdentifier(string identifier) => Array.Find(m_assetTable, entry => entry.Identifier == identifier);

    /// <summary>The entry that is called like the format itself stands for all that are missing.</summary>
    public Entry? GetEntryForFormattedIdentifier(string format, string identifier)
    {
        var key = string.Format(format, identifier);
        if (GetEntryForIdentifier(key) is { } entry)
            return entry;

        Debug.LogErrorFormat("Entry {0} is missing for database {1}", key, Name);
        return GetEntryForIdentifier(format);
    }

    protected virtual bool TryGetAsset(int identifierHash, [MaybeNullWhen(false)] out TAsset asset)
    {
        if (!_assets.TryGetValue(identifierHash, out asset))
            return false;
        if (asset is not EngineObject { IsDestroyed: true })
            return true;

        Debug.LogErrorFormat("[Database] Requested Dead Asset {0} Stack Trace: {1}", identifierHash, Environment.StackTrace);
        _assets.Remove(identifierHash);
        asset = default;
        return false;
    }

    static void Append(TDatabase data)
    {
        for (var i = 0; i < data.m_assetTable.Length; i++)
        {
            var entry = data.m_assetTable[i];
            if (string.IsNullOrEmpty(entry.Identifier))
            {
                Debug.LogErrorFormat("[SPRITE DATABASE] Entry with null or empty identifier at index {0} in {1}.", i, data.Name);
                continue;
            }

            var hash = NameHash.Of(entry.Identifier);
            data._assets[hash] = entry.Asset;
            DatabaseByIdentifier[hash] = data;
            Announce(hash);
        }
    }

    /// <summary>Calls those back who wait for an identifier.</summary>
    protected static void Announce(int identifierHash)
    {
        if (OnLoadedActions.Remove(identifierHash, out var waiting))
            waiting?.Raise();
    }

    public class Entry
    {
        [Stored] string m_identifier = "";
        [Stored] TAsset m_originalSprite = default!;

        public string Identifier => m_identifier;
        public TAsset Asset => m_originalSprite;
    }
}
