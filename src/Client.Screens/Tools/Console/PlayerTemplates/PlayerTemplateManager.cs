using System;
using System.Collections.Generic;
using System.IO;
using System.Linq;
using Newtonsoft.Json;

namespace Vantro.Orvex.PlayerTemplate;

/// <summary>The templates of players that this device keeps, each in a file of its own, which testers also write by hand.</summary>
public partial class PlayerTemplateManager : MonoSingleton<PlayerTemplateManager>
{
    public const string Folder = "/ZELK_Templates";

    /// <summary>The buttons of the login know by this that they are busy.</summary>
    public const long CreateAction = 2066562068;
    public const long CloneAction = 2149135592;

    const string Extension = ".json";

    /// <summary>Stands for a template that nobody has written yet.</summary>
    const string NoteExtension = ".txt";

    readonly List<PlayerTemplateModel> _templates = [];

    /// <summary>The path of each template, in the same order.</summary>
    readonly List<string> _filesPath = [];
    string _path = "";
    int _currentTemplateId;

    public HubEvent OnCurrentTemplateChanged;
    public HubEvent OnTemplatesListChanged;

    /// <summary>Null where the game plays on a server that it can't give orders.</summary>
    public static IPlayerMaker? PlayerMaker { get; set; }

    public IReadOnlyList<PlayerTemplateModel> Templates => _templates;
    public IReadOnlyList<string> Files => _filesPath;

    /// <summary>-1 when there is none any more.</summary>
    public int CurrentTemplateId => _currentTemplateId;

    /// <summary>Null when it has gone, or never was.</summary>
    string? SelectedFile => _filesPath.ElementAtOrDefault(_currentTemplateId) is { } file && File.Exists(file) ? file : null;

    protected override void Initialize()
    {
        SetPath();
        LoadAllFiles();
    }

    public void SetPath() => _path = AppInfo.DataFolder + Folder;

    /// <summary>What can't be read is left out: one damaged file must not keep testers from all others.</summary>
    public void LoadAllFiles()
    {
        _templates.Clear();
        _filesPath.Clear();
        foreach (var file in ListFolder())
        {
            if (Read(file) is { } template)
                Add(template, file);
        }
    }

    public string SetTemplateId(int id)
    {
        _currentTemplateId = id;
        OnCurrentTemplateChanged.Raise();
        return $"On Template Changed id: {id}";
    }

    /// <returns>What to tell the tester.</returns>
    public string SaveFile(PlayerTemplateModel model)
    {
        var file = FileFor(model);
        Write(model, file);
        if (_filesPath.IndexOf(file) is >= 0 and var known)
            _templates[known] = model;
        else
            Add(model, file);
        OnTemplatesListChanged.Raise();
        return $"Template Created at: {file}";
    }

    /// <inheritdoc cref="SaveFile"/>
    public string EditFile(PlayerTemplateModel model)
    {
        if (SelectedFile is not { } former)
        {
            SaveFile(model);
            return "The file no longer exists, creating a new one";
        }

        var file = FileFor(model);
        Write(model, file, former);
        var isRenamed = _templates[_currentTemplateId].templateName != model.templateName;
        (_templates[_currentTemplateId], _filesPath[_currentTemplateId]) = (model, file);
        if (isRenamed)
            OnTemplatesListChanged.Raise();
        return "File Saved";
    }

    /// <inheritdoc cref="SaveFile"/>
    public string CancelChanges()
    {
        if (SelectedFile is { } file && Read(file) is { } saved)
        {
            _templates[_currentTemplateId] = saved;
            return "Changes reverted";
        }

        const string gone = "The file no longer exists, reloading list of files";
        Engine.Log.Warning(gone);
        LoadAllFiles();
        OnTemplatesListChanged.Raise();
        return gone;
    }

    /// <inheritdoc cref="SaveFile"/>
    public string DeleteFile()
    {
        if (SelectedFile is not { } file)
            return "The file no longer exists";

        File.Delete(file);
        _templates.RemoveAt(_currentTemplateId);
        _filesPath.RemoveAt(_currentTemplateId);
        _currentTemplateId = _templates.Count == 0 ? -1 : Math.Max(0, _currentTemplateId - 1);
        OnTemplatesListChanged.Raise();
        if (_templates.Count > 0)
            SetTemplateId(_currentTemplateId);
        return $"The file {file} was deleted";
    }

    /// <summary>The selected template as its file says now; null when there is none to edit.</summary>
    public PlayerTemplateModel? GetEditModel()
    {
        if (_templates.Count > 0 && _currentTemplateId < 0)
            SetTemplateId(0);
        return SelectedFile is { } file ? Read(file) : null;
    }

    /// <summary>How many templates a new one of this name would be mistaken for, or would take the file from.</summary>
    public int TemplatesWithTheSameName(string name) => Enumerable.Union(_filesPath, ListFolder()).Count(file => IsTakenBy(file, name));

    /// <summary>Whether somebody else than the selected template bears the name.</summary>
    public bool IsNameOfAnother(string name) => TemplatesWithTheSameName(name) > (SelectedFile is { } own && IsTakenBy(own, name) ? 1 : 0);

    public string GetCleanFileName(PlayerTemplateModel model) => CleanFileName(model.templateName!);
    public string GetFileNameFromPath(string path) => Path.GetFileName(path);
    public string GetFileNameFromPath(int id) => Path.GetFileNameWithoutExtension(_filesPath[id]);

    static string CleanFileName(string name) => string.Join('_', name.Split(Path.GetInvalidFileNameChars()));

    string FileFor(PlayerTemplateModel model) => $"{_path}/{GetCleanFileName(model)}{Extension}";

    // Some systems take "A" and "a" for the same file.
    bool IsTakenBy(string file, string name) => GetFileNameFromPath(file).Equals(CleanFileName(name) + Extension, StringComparison.OrdinalIgnoreCase)
        || _filesPath.IndexOf(file) is >= 0 and var id && _templates[id].templateName == name;

    void Add(PlayerTemplateModel template, string file)
    {
        _templates.Add(template);
        _filesPath.Add(file);
    }

    List<string> ListFolder()
    {
        try
        {
            return [.. Directory.CreateDirectory(_path).GetFiles().Where(static file => file.Extension is Extension or NoteExtension)
                .Select(file => $"{_path}/{file.Name}").Order(StringComparer.Ordinal)];
        }
        catch (Exception e) when (e is IOException or UnauthorizedAccessException)
        {
            Engine.Log.Warning($"No templates of players: {e.Message}");
            return [];
        }
    }

    /// <summary>Null for what is no template, or has no name.</summary>
    static PlayerTemplateModel? Read(string file)
    {
        try
        {
            var template = file.EndsWith(NoteExtension, StringComparison.Ordinal)
                ? new PlayerTemplateModel { templateName = Path.GetFileName(file) }
                : JsonConvert.DeserializeObject<PlayerTemplateModel>(File.ReadAllText(file));
            template?.Validate();
            return string.IsNullOrEmpty(template?.templateName) ? null : template;
        }
        catch (Exception e) when (e is JsonException or IOException or UnauthorizedAccessException)
        {
            Engine.Log.Warning($"{Path.GetFileName(file)} is no template of a player: {e.Message}");
            return null;
        }
    }

    /// <summary>The former file goes only when the new one is complete. A tester's note stays in any case.</summary>
    static void Write(PlayerTemplateModel model, string file, string? former = null)
    {
        var draft = file + ".new";
        File.WriteAllText(draft, JsonConvert.SerializeObject(model));
        if (former != null && former != file && former.EndsWith(Extension, StringComparison.Ordinal))
            File.Delete(former);
        File.Move(draft, file, overwrite: true);
    }
}
