using System;
using System.Collections.Generic;
using System.Linq;

namespace Vantro.Orvex.GameSettings;

/// <summary>Lists the rows of the open container, each in the template made for its kind.</summary>
public class OptionTabPanelWidget : Widget<IReadOnlyList<OptionContext>>, IFocusHandler
{
    [Stored] MultiTemplateDynamicListContainer _container;

    CategoryOptionContext? _lastSelected;
    OptionContext[] _shown = [];

    /// <summary>The player wants to see this one's rows.</summary>
    public Action<CategoryOptionContext>? OnCategorySelected { get; set; }

    /// <summary>The keys begin at the category that the player comes back from, or at the first row.</summary>
    public SceneObject? FocusCandidate
    {
        get
        {
            var control = _container.Instances.OfType<Widget>().OrderByDescending(row => ReferenceEquals(((IDataContextReceiver)row).Context, _lastSelected))
                .Select(row => row.GetComponentInChildren<Selectable>()).FirstOrDefault(found => found != null);
            return control == null ? null : control.SceneObject;
        }
    }

    public bool ResetFocus()
    {
        var candidate = FocusCandidate;
        if (candidate != null)
            ScreenManager.SetFocus(candidate);
        return candidate != null;
    }

    protected override void OnDidBindContext()
    {
        _container.ClearAndGenerateContents(DataProvider, _shown = Context.ToArray());
        foreach (var category in Context.OfType<CategoryOptionContext>())
        {
            category.Callback.RemoveCallback(Select);
            category.Callback.Callback = Select;
        }
    }

    /// <summary>A row may come later, when a server has answered.</summary>
    protected override void SetWidgetData()
    {
        base.SetWidgetData();
        if (!_shown.SequenceEqual(Context))
            OnDidBindContext();
    }

    protected override void OnAboutToReleaseContext()
    {
        _container.ClearContents();
        foreach (var category in Context.OfType<CategoryOptionContext>())
            category.Callback.RemoveCallback(Select);
    }

    void Select(CategoryOptionContext category)
    {
        _lastSelected = category;
        OnCategorySelected?.Invoke(category);
    }
}
