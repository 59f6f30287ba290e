/*
 * Shows the bound list of option rows by handing a copy of it to a container, and links the
 * category rows among them to one handler. Binding replaces the rows and then hooks the
 * categories; releasing clears the rows and unhooks the same categories, so the context must still
 * be readable at that point.
 */
using System;
using System.Collections.Generic;
using System.Linq;
using Vantro.Client.UI;
using Vantro.Engine;

namespace Vantro.Orvex.GameSettings;

/// <summary>Lists the rows of the open container, each in the template made for its kind.</summary>
public class OptionTabPanelWidget : Widget<IReadOnlyList<OptionContext>>
{
    /// <summary>
    /// Optional: without it no rows are drawn, yet the categories are still hooked and unhooked.
    /// </summary>
    [Stored(Optional = true)] MultiTemplateDynamicListContainer _container;

    /// <summary>The player wants to see this one's rows.</summary>
    public Action<CategoryOptionContext> OnCategorySelected { get; set; }

    protected override void OnDidBindContext()
    {
        base.OnDidBindContext();
        if (_container != null)
            _container.ClearAndGenerateContents(DataProvider, Context.ToArray());
        foreach (var category in Context.OfType<CategoryOptionContext>())
        {
            category.Callback.RemoveCallback(Select);
            category.Callback.Callback = Select;
        }
    }

    protected override void OnAboutToReleaseContext()
    {
        base.OnAboutToReleaseContext();
        if (_container != null)
            _container.ClearContents();
        // The row contexts can outlive this binding, and a hook left on them would keep calling
        // this widget.
        foreach (var category in Context.OfType<CategoryOptionContext>())
            category.Callback.RemoveCallback(Select);
    }

    void Select(CategoryOptionContext category) => OnCategorySelected?.Invoke(category);
}
