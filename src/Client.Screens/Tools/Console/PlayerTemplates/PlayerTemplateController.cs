/*
 * Runs the form in which a template is written, edited, cloned from the signed-in player or
 * deleted. The fields are the child PlayerTemplateObjects: SetValues spreads a model over them and
 * RetrieveData gathers a new one from them, while PlayerTemplateManager reads and writes the
 * files. _isCreatingNew says whose values the form holds, those of the draft in _model or those of
 * the selected file, and it decides how Save works and whether KeepDraft stores anything. The
 * draft has to be kept before the fields are refreshed or filled with something else.
 */
using System;
using System.Collections.Generic;
using System.Globalization;
using System.Linq;

namespace Vantro.Orvex.PlayerTemplate.UI;

/// <summary>Where testers write templates of players, and change those that they have.</summary>
public partial class PlayerTemplateController : Behaviour
{
    const int CreateTab = 0;
    const int EditTab = 1;

    [Stored] Button _createNewTabButton;

    /// <summary>Seen only while one is written, or changed.</summary>
    [Stored] SceneObject[] _createNewTabGroup = [];
    [Stored] Button _editTabButton;
    [Stored] SceneObject[] _editTabGroup = [];
    [Stored] Button _saveButton;
    [Stored] Button _clearButton;
    [Stored] Button _cloneButton;
    [Stored] Button _cancelButton;
    [Stored] Button _deleteButton;
    [Stored] Label _log;
    [Stored] Color _good;
    [Stored] Color _bad;

    List<PlayerTemplateObject> _templateObjects = [];

    /// <summary>What is being written. It waits while others are changed.</summary>
    PlayerTemplateModel _model = new();
    /// <summary>
    /// Read anew from the file by each SetEditMode, so it is not the object in the manager's list.
    /// </summary>
    PlayerTemplateModel? _editModel;
    bool _isCreatingNew = true;
    bool _isStarted;

    static PlayerTemplateManager Manager => PlayerTemplateManager.Instance;

    protected override void OnCreated()
    {
        _createNewTabButton.Clicked.Add(() => SetTab(CreateTab));
        _editTabButton.Clicked.Add(() => SetTab(EditTab));
        _saveButton.Clicked.Add(Save);
        _clearButton.Clicked.Add(Clear);
        _cloneButton.Clicked.Add(Clone);
        _cancelButton.Clicked.Add(Cancel);
        _deleteButton.Clicked.Add(Delete);
        _templateObjects = GetComponentsInChildren<PlayerTemplateObject>(includeInactive: true);
        foreach (var field in _templateObjects)
        {
            // Init comes before the handler is added, so what a field changes while it sets itself
            // up doesn't count as a change by the tester.
            field.Init();
            field.OnValueChanged += OnValueChanged;
        }
    }

    protected override void OnStarted()
    {
        _isStarted = true;
        // OnEnabled does nothing until _isStarted is set, so the first showing is made up for
        // here.
        OnEnabled();
    }

    protected override void OnEnabled()
    {
        if (!_isStarted)
            return;

        // Empties the rows of the lists, so it must come before SetTab, which fills them again
        // from _model.
        _templateObjects.ForEach(static field => field.Refresh());
        Hear(ref Manager.OnCurrentTemplateChanged, OnCurrentTemplateChanged);
        _isCreatingNew = false;
        SetTab(CreateTab);
    }

    protected override void OnDisabled()
    {
        // The next OnEnabled drops all rows and shows _model, so what isn't stored now would be
        // lost.
        KeepDraft();
    }

    public void SetTab(int tabId)
    {
        Tell("-");
        if (tabId == EditTab)
        {
            // Must run while _isCreatingNew still tells what the form holds, and before
            // SetEditMode writes over the fields.
            KeepDraft();
            // Without a template to edit the form falls back to the draft, and the message from
            // SetEditMode stays, as "-" was written before it.
            _isCreatingNew = !SetEditMode();
        }
        else
        {
            _isCreatingNew = true;
        }

        if (_isCreatingNew)
            SetValues(_model);
        // Goes by _isCreatingNew and not by tabId, since a switch to editing may have failed.
        _createNewTabButton.Interactable = !_isCreatingNew;
        _editTabButton.Interactable = _isCreatingNew;
        Array.ForEach(_createNewTabGroup, element => element.SetActive(_isCreatingNew));
        Array.ForEach(_editTabGroup, element => element.SetActive(!_isCreatingNew));
    }

    /// <returns>Whether there is a template to edit.</returns>
    public bool SetEditMode()
    {
        // This can select template 0 and so raise OnCurrentTemplateChanged. In edit mode that
        // leads back here once more, but by then the selection is no longer negative, so it goes
        // no deeper.
        _editModel = Manager.GetEditModel();
        if (_editModel == null)
        {
            Tell("There is no template to edit", isBad: true);
            return false;
        }

        SetValues(_editModel);
        return true;
    }

    public void Save() => Try(() =>
    {
        var model = RetrieveData();
        var fault = ValidateData(model);
        if (fault != "")
        {
            Tell(fault, isBad: true);
            return;
        }

        Tell(_isCreatingNew ? Manager.SaveFile(model) : Manager.EditFile(model));
        // Reached only when the file was written. After a fault or an exception the buttons stay
        // as they were, and the tester can try again.
        SetControlButtons(false);
    });

    public void Clear()
    {
        _model = new PlayerTemplateModel();
        _templateObjects.ForEach(static field => field.Clear());
        SetControlButtons(false);
    }

    /// <summary>Nothing is saved yet.</summary>
    public void Clone() => Try(() =>
    {
        SetValues(Manager.GetCurrentUserData());
        // SetValues has just switched the buttons off, but the cloned values are in no file yet.
        SetControlButtons(true);
    });

    /// <summary>
    /// The manager acts first, as the argument of ShowAfter, so the form is then filled from the
    /// selection that results.
    /// </summary>
    public void Cancel() => Try(() => ShowAfter(Manager.CancelChanges()));

    public void Delete() => Try(() => ShowAfter(Manager.DeleteFile()));

    public void OnValueChanged() => SetControlButtons(true);

    public void SetValues(PlayerTemplateModel model)
    {
        _templateObjects.ForEach(field => field.SetValue(model));
        // Has to come last: each row that a list takes from its pool reports a change, which would
        // leave the buttons on.
        SetControlButtons(false);
    }

    public PlayerTemplateModel RetrieveData()
    {
        var model = new PlayerTemplateModel
        {
            templateName = Of<string>(PlayerTemplateStatsType.TemplateName).Trim(),
            modules = Of<PlayerTemplateModel.ModulesObject>(PlayerTemplateStatsType.StarbaseModules),
            researches = Of<PlayerTemplateModel.ResearchesObject>(PlayerTemplateStatsType.ResearchProjects),
            officers = Of<PlayerTemplateModel.OfficersObject>(PlayerTemplateStatsType.Officers),
            free_resources = Of<bool>(PlayerTemplateStatsType.FreeResources),
            useSafeMode = Of<bool>(PlayerTemplateStatsType.UseSafeMode),
            completeDependencies = Of<bool>(PlayerTemplateStatsType.CompleteDependencies)
        };
        // Text that is no number leaves the level that a new model starts with; FindFault checks
        // the range later.
        if (int.TryParse(Of<string>(PlayerTemplateStatsType.PlayerLevel), NumberStyles.Integer, CultureInfo.InvariantCulture, out var level))
            model.playerLevel = level;
        return model;
    }

    public void SetControlButtons(bool hasChanges) => _saveButton.Interactable = _cancelButton.Interactable = hasChanges;

    /// <summary>
    /// Needs a field of that type among the children, whose RetrieveData returns exactly T;
    /// otherwise First or the cast throws.
    /// </summary>
    T Of<T>(PlayerTemplateStatsType type) => (T)_templateObjects.First(field => field.StatsType == type).RetrieveData();

    /// <summary>The next template, or a new one when there is none.</summary>
    void ShowAfter(string result)
    {
        if (!SetEditMode())
            SetTab(CreateTab);
        // Comes last because SetEditMode and SetTab write to the same line.
        Tell(result);
    }

    void OnCurrentTemplateChanged()
    {
        // While a new template is written, another selection must not replace what the tester has
        // typed.
        if (!_isCreatingNew)
            SetEditMode();
    }

    void KeepDraft()
    {
        if (_isCreatingNew)
            _model = RetrieveData();
    }

    void Tell(string words, bool isBad = false) => (_log.Text, _log.Color) = (words, isBad ? _bad : _good);

    /// <summary>A full disk, or a player who hasn't arrived yet, is a line in the window.</summary>
    void Try(Action action)
    {
        try
        {
            action();
        }
        catch (Exception e)
        {
            Tell(e.Message, isBad: true);
        }
    }
}
