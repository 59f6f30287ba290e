using System;
using System.Collections;
using System.IO;

namespace Vantro.Client.Core;

/// <summary>Plays the cloud store with files of this device, with its delays and, when wished, its failures.</summary>
sealed class CloudSaveSimulation
{
    readonly FilesystemSaveModule _files;
    float _minSimulateTime = 0.01f;
    float _maxSimulateTime = 0.05f;

    public CloudSaveSimulation(FilesystemSaveModule files) => _files = files;

    public float ErrorPercentage { get; set; }

    public void SetTimeRange(float min, float max)
    {
        _minSimulateTime = Math.Max(0, min);
        _maxSimulateTime = Math.Max(_minSimulateTime, max);
    }

    public void Save(string file, byte[] bytes, CallbackContainer<int> callbacks) => Run("Save", callbacks, () => _files.Save(file, bytes, callbacks));

    public void Load(string file, byte[] newFile, CallbackContainer<StreamResponseData> callbacks)
    {
        Run("Load", callbacks, () =>
        {
            if (_files.Exists(file))
                Read();
            else
                _files.Save(file, newFile, new CallbackContainer<int>(_ => Read(), callbacks.OnError));
        });

        void Read() => _files.Load(file, new CallbackContainer<byte[]>(
            bytes => callbacks.OnSuccess?.Invoke(new StreamResponseData { DataStream = new MemoryStream(bytes) }), callbacks.OnError));
    }

    public void Delete(string file, CallbackContainer<int> callbacks) => Run("Delete", callbacks, () => _files.Delete(file, callbacks));

    void Run<T>(string name, CallbackContainer<T> callbacks, Action operation)
    {
        Later().RunApart();

        IEnumerator Later()
        {
            yield return _minSimulateTime + Chance.Source.NextSingle() * (_maxSimulateTime - _minSimulateTime);
            // Never at 0, always at 1.
            if (Chance.Source.NextSingle() < ErrorPercentage)
                callbacks.OnError?.Invoke(new S3Error($"Simulation {name} Error occurred"));
            else
                operation();
        }
    }
}
