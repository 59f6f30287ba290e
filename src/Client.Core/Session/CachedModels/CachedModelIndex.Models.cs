using System;
using System.Collections.Generic;
using System.IO;
using System.Linq;

namespace Vantro.OrvexServer.Models;

// Models by the type of their value.
public static partial class CachedModelIndex
{
    static readonly Dictionary<Type, Type> _genericCache = new();

    /// <summary>The folder of the files. To be set before the first model goes to the disk.</summary>
    public static string? BasePath { get; set; }

    /// <exception cref="CachedModelException">No class was named that keeps such values.</exception>
    public static Type FindCachedModelType<TValue>() where TValue : class
    {
        if (!_genericCache.TryGetValue(typeof(CachedModel<TValue>), out var found))
            _genericCache[typeof(CachedModel<TValue>)] = found = _allCachedModelTypes.FirstOrDefault(typeof(CachedModel<TValue>).IsAssignableFrom)
                ?? throw new CachedModelException("Could not find cached model for " + typeof(TValue).FullName);
        return found;
    }

    public static void InitCachedModel<TValue>(byte[] serializedObject) where TValue : class
    {
        var model = (CachedModel)Activator.CreateInstance(FindCachedModelType<TValue>())!;
        model.Init(serializedObject);
        ModelDatabaseContainer.AddModel<TValue>(model);
    }

    /// <summary>The first one; null when there is none any more.</summary>
    public static CachedModel<TValue>? GetCachedModel<TValue>() where TValue : class =>
        (CachedModel<TValue>?)ModelDatabaseContainer.ModelDatabaseTypeCache[typeof(TValue)].FirstOrDefault();

    public static CachedModel<long, TValue>? GetCachedModel<TValue>(long key) where TValue : class =>
        ModelDatabaseContainer.ModelDatabaseTypeKeyCache[typeof(TValue)].GetValueOrDefault(key.GetHashCode()) is CachedModel<long, TValue> model && model.Equals(key) ? model : null;

    public static CachedModel<TKey, TValue>? GetCachedModel<TKey, TValue>(TKey key) where TKey : notnull where TValue : class =>
        ModelDatabaseContainer.ModelDatabaseTypeCache[typeof(TValue)].Cast<CachedModel<TKey, TValue>>().FirstOrDefault(model => model.Equals(key));

    public static IEnumerable<CachedModel<TKey, TValue>> GetCachedModels<TKey, TValue>() where TKey : notnull where TValue : class =>
        GetCachedModels<TValue>().OfType<CachedModel<TKey, TValue>>();

    /// <summary>Read it to the end before models are added.</summary>
    public static IEnumerable<CachedModel<TValue>> GetCachedModels<TValue>() where TValue : class =>
        ModelDatabaseContainer.ModelDatabaseTypeCache.TryGetValue(typeof(TValue), out var models) ? models.OfType<CachedModel<TValue>>() : [];

    /// <summary>Brings all of them into memory.</summary>
    public static void FetchModels<TValue>(Action<List<CachedModel>> callback) where TValue : class
    {
        var composite = new CachedModelComposite();
        composite.CachedModels.AddRange(GetCachedModels<TValue>());
        composite.Fetch(null, callback);
    }

    /// <summary>Writes out the models that nobody uses.</summary>
    public static void FlushToDisk<TValue>() where TValue : class
    {
        var composite = new CachedModelComposite();
        composite.CachedModels.AddRange(
            GetCachedModels<TValue>().Where(static model => model.CachedModelDiskState != CachedModelDiskState.OnDisk && !model.IsReferenced()));
        AddDiskOperation(composite, CachedModelDiskOp.DiskOperation.Write);
    }

    /// <summary>Writes a model out, even while somebody uses it.</summary>
    public static void FlushToDisk<TKey, TValue>(TKey key) where TKey : notnull where TValue : class
    {
        if (GetCachedModel<TKey, TValue>(key) is { } model)
            FlushToDisk(model);
    }

    public static bool TryRemoveCachedModels<TValue>() where TValue : class
    {
        foreach (var model in ModelDatabaseContainer.ModelDatabaseTypeCache[typeof(TValue)])
            _dependencyCache.Remove(model);
        return ModelDatabaseContainer.TryRemove<TValue>();
    }

    internal static void WriteToDisk<TValue>(int hashcode, byte[] bytes)
    {
        var path = PathOf<TValue>(hashcode);
        Directory.CreateDirectory(Path.GetDirectoryName(path)!);
        File.WriteAllBytes(path, bytes);
    }

    internal static byte[] ReadFromDisk<TValue>(int hashcode) => File.ReadAllBytes(PathOf<TValue>(hashcode));

    static string PathOf<TValue>(int hashcode) => FormattableString.Invariant($"{BasePath}/{typeof(TValue).Name}/{hashcode}.bytes");

    internal static class ModelDatabaseContainer
    {
        public static HashSet<CachedModel> ModelDatabase { get; } = new();
        public static Dictionary<Type, HashSet<CachedModel>> ModelDatabaseTypeCache { get; } = new();

        /// <summary>The models, by the hash of their key.</summary>
        public static Dictionary<Type, Dictionary<int, CachedModel>> ModelDatabaseTypeKeyCache { get; } = new();

        /// <exception cref="ArgumentException">There is one with such a key already.</exception>
        public static void AddModel<TValue>(CachedModel cachedModel)
        {
            if (ModelDatabase.Contains(cachedModel))
                return;

            if (cachedModel is ICachedModelKey)
                Of(ModelDatabaseTypeKeyCache).Add(cachedModel.GetHashCode(), cachedModel);
            ModelDatabase.Add(cachedModel);
            Of(ModelDatabaseTypeCache).Add(cachedModel);

            static T Of<T>(Dictionary<Type, T> tables) where T : new() => tables.TryGetValue(typeof(TValue), out var table) ? table : tables[typeof(TValue)] = new T();
        }

        public static bool TryRemove<TValue>()
        {
            var models = ModelDatabaseTypeCache[typeof(TValue)];
            ModelDatabase.ExceptWith(models);
            models.Clear();
            ModelDatabaseTypeKeyCache.GetValueOrDefault(typeof(TValue))?.Clear();
            return true;
        }

        public static void Clear()
        {
            ModelDatabase.Clear();
            ModelDatabaseTypeCache.Clear();
            ModelDatabaseTypeKeyCache.Clear();
        }
    }
}
