/*
 * Moves the texts between memory and the file of the selected language, in coroutines that hand
 * the disk work to a worker and wait for it. State admits one operation at a time and returns to
 * Idle in a finally block. Initialize has to run first, because it sets the file and the coroutine
 * starter that Load and Save use. It then loads the file or, if there is none, begins with an
 * empty set of texts that is saved at once; a failed load ends the same way.
 */
using System;
using System.Collections;
using System.IO;
using System.Linq;
using Google.Protobuf;

namespace Vantro.Client.Localization;

public partial class LocalizationCacheDatabase
{
    ICoroutine _coroutineStarter = null!;
    LocalizationCacheFile _file = null!;
    /// <summary>
    /// Set when texts are added or cleared, and taken back when a save begins.
    /// </summary>
    bool _saveRequired;

    public static HubEvent<IOResultData> OnBackgroundIOError;

    /// <summary>What it does now; it does one thing at a time.</summary>
    public IOState State { get; private set; } = IOState.Idle;

    public bool ShouldSave => _saveRequired && State == IOState.Idle;

    /// <summary>Reads the texts of the selected language, or begins without any.</summary>
    public IEnumerator Initialize(ICoroutine coroutineStarter, string dataCacheDirectory)
    {
        ArgumentNullException.ThrowIfNull(coroutineStarter);
        if (!Directory.Exists(dataCacheDirectory))
            throw new InvalidOperationException($"invalid directory: {dataCacheDirectory}");

        // When the login begins anew, the last texts may still be on their way.
        while (State != IOState.Idle)
            yield return null;

        _coroutineStarter = coroutineStarter;
        _file = new LocalizationCacheFile(dataCacheDirectory, _languageCode);
        // Changes noted so far concern the texts that are about to be replaced.
        _saveRequired = false;
        if (_file.Exists)
            yield return Load();
        else
            yield return BeginAnew();
        RegisterEvents();
    }

    public IEnumerator Load()
    {
        if (!IsIdle(nameof(Load)))
            yield break;

        var result = new IOResultData();
        LocalizationCacheData? loaded = null;
        State = IOState.Loading;
        try
        {
            // The worker fills both variables, so they are read only after this wait.
            yield return OnWorker(() => result = _file.Load(out loaded));
        }
        finally
        {
            // Has to come before BeginAnew, whose Save would refuse to run while State is still
            // Loading.
            State = IOState.Idle;
        }

        if (result.Code != IOResultCode.Ok || loaded == null)
        {
            Report(nameof(Load), result);
            yield return BeginAnew();
            yield break;
        }

        // Done before _data is replaced, so lookups see the former texts until the loaded ones are
        // ready.
        foreach (var category in loaded.Categories.Values.Where(static category => category.Info is { Dynamic: true }))
            category.RemoveMissingEntries();
        _data = loaded;
    }

    /// <summary>Writes the texts as they are now. More may arrive meanwhile, and ask for the next saving.</summary>
    public IEnumerator Save()
    {
        if (_data == null)
            Debug.LogError("LocalizationCacheDatabase:Save() Cannot Save as not yet Initialized");
        if (_data == null || !IsIdle(nameof(Save)))
            yield break;

        var result = new IOResultData();
        // Turned into bytes before the wait, so the worker never touches _data while texts are
        // being added to it. The flag is cleared at the same moment: a text that arrives during
        // the write sets it again, and ShouldSave becomes true once State is Idle.
        var bytes = _data.ToByteArray();
        _saveRequired = false;
        State = IOState.Saving;
        try
        {
            yield return OnWorker(() => result = _file.Save(bytes));
        }
        finally
        {
            State = IOState.Idle;
        }

        if (result.Code != IOResultCode.Ok)
            Report(nameof(Save), result);
    }

    /// <summary>
    /// Not an iterator itself: _data is replaced as soon as this is called, while Save runs only
    /// when the caller yields the result.
    /// </summary>
    IEnumerator BeginAnew()
    {
        _data = new LocalizationCacheData { Language = _languageCode };
        return Save();
    }

    Engine.Routine OnWorker(Action work)
    {
        return _coroutineStarter.StartCoroutineAsync(Work());

        IEnumerator Work()
        {
            work();
            yield break;
        }
    }

    bool IsIdle(string operation)
    {
        if (State != IOState.Idle)
            Debug.LogErrorFormat("LocalizationCacheDatabase:{0}() Cannot have more than 1 IO operation running at a time. Trying to {0} but currently {1} data", operation, State);
        return State == IOState.Idle;
    }

    static void Report(string operation, IOResultData result)
    {
        Debug.LogErrorFormat("LocalizationCacheDatabase:{0}() FAILURE: {1}", operation, result);
        OnBackgroundIOError.Raise(result);
    }
}
