/*
 * Holds one value per key, as TComparer tells keys apart, and merges values that share a key
 * through their own Add. A group is written as two parallel arrays, and CombineFiles reads each
 * file into a group of its own before merging it into the result. AddSample merges, whereas
 * FromJson replaces what the group held.
 */
using System.Collections.Generic;
using System.IO;
using System.Linq;
using Newtonsoft.Json;

namespace Vantro.Client.Tools;

/// <summary>Puts measurements of the same kind together, and keeps them as JSON. How many each stood for isn't kept.</summary>
public class SampleGroup<TKey, TValue, TComparer>
    where TKey : notnull, ISampleKey where TValue : ISampleValue<TValue> where TComparer : IEqualityComparer<TKey>, new()
{
    readonly Dictionary<TKey, TValue> _samples = new(new TComparer());

    public IReadOnlyDictionary<TKey, TValue> Samples => _samples;

    /// <summary>Combines every JSON file of the folder.</summary>
    public static T CombineFiles<T>(string path) where T : SampleGroup<TKey, TValue, TComparer>, new()
    {
        var all = new T();
        foreach (var file in Directory.EnumerateFiles(path).Where(static file => Path.GetExtension(file) == ".json"))
        {
            // Load clears its group first, so loading straight into the result would leave just
            // the last file.
            var one = new T();
            one.Load(file);
            all.Combine(one);
        }

        return all;
    }

    public void AddSample(TKey key, TValue value)
    {
        // Values read from JSON can come with a count of 0; each then stands for one measurement
        // when merged.
        if (value.SampleCount == 0)
            value.SampleCount = 1;
        _samples[key] = _samples.TryGetValue(key, out var known) ? known.Add(value) : value;
    }

    public TValue GetBaseline(TKey key) => _samples[key];

    public void Combine(SampleGroup<TKey, TValue, TComparer> toAdd)
    {
        foreach (var (key, value) in toAdd._samples)
            AddSample(key, value);
    }

    public void Clear() => _samples.Clear();

    public void Save(string path)
    {
        Directory.CreateDirectory(Path.GetDirectoryName(Path.GetFullPath(path))!);
        File.WriteAllText(path, ToJson());
    }

    public void Load(string path) => FromJson(File.ReadAllText(path));

    public string ToJson() => JsonConvert.SerializeObject(new Stored(_samples.Keys.ToArray(), _samples.Values.ToArray()));

    /// <summary>Takes the place of what it held. What lacks its other half is left out.</summary>
    public void FromJson(string json)
    {
        // Cleared before parsing, so malformed JSON throws and leaves the group empty.
        _samples.Clear();
        var stored = JsonConvert.DeserializeObject<Stored>(json);
        foreach (var (key, value) in (stored?._keys ?? []).Zip(stored?._values ?? []))
            _samples[key] = value;
    }

    /// <summary>
    /// These names become the JSON property names, so renaming them makes files already saved read
    /// as empty.
    /// </summary>
    sealed record Stored(TKey[] _keys, TValue[] _values);
}
