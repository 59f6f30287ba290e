using System;
using System.Collections;
using System.Collections.Generic;
using System.Linq;

namespace Vantro.Client.UI;

/// <summary>Takes the template of each view by the type of what it shows.</summary>
public class MultiTemplateDynamicListContainer : DynamicListContainer
{
    [Stored] SceneObject[] _templates = [];

    readonly Dictionary<Type, SceneObject> _typeTemplateMap = [];

    protected override void OnCreated()
    {
        base.OnCreated();
        foreach (var template in _templates)
        {
            if (template == null)
                continue;

            template.SetActive(false);
            if (template.GetComponent<Widget>() is { } widget && ContextTypeOf(widget.GetType()) is { } type)
                _typeTemplateMap.TryAdd(type, template);
        }
    }

    protected override void OnDestroyed() => _typeTemplateMap.Clear();

    /// <summary>Items that no template is made for are left out.</summary>
    public override void ClearAndGenerateContents(IDataContextProvider? provider, IList? dataList) =>
        base.ClearAndGenerateContents(provider, (dataList?.Cast<object>() ?? []).Where(item => TemplateFor(item) != null).ToList());

    protected override SceneObject? TemplateFor(object? dataContext) => dataContext == null ? null : _typeTemplateMap.GetValueOrDefault(dataContext.GetType());

    static Type? ContextTypeOf(Type? widget)
    {
        while (widget != null && !widget.IsGenericType)
            widget = widget.BaseType;
        return widget?.GetGenericArguments()[0];
    }
}
