/*
 * Gives its subclasses a title, a fixed row of fact labels and a container that the button shows
 * or hides. A subclass that overrides OnCreated must call the base, which connects the button.
 */
using System.Collections.Generic;

namespace Vantro.Orvex.Officers.QATools;

/// <summary>A heading whose button opens and closes what stands below it.</summary>
public abstract class DebugUIFoldout : Behaviour
{
    [Stored] protected DebugUILabel _title;
    [Stored] protected DebugUILabel[] _facts = [];
    [Stored] protected SceneObject _contentContainer;
    [Stored] Button _foldoutButton;
    [Stored] Label _foldButtonText;

    protected override void OnCreated() => _foldoutButton.Clicked.Add(() => Show(!_contentContainer.ActiveSelf));

    public void Fold() => Show(false);

    /// <summary>
    /// The labels set the limit: with seven labels, two facts fill the first two and hide five,
    /// while an eighth fact would be dropped.
    /// </summary>
    protected void Tell(params IReadOnlyList<(string Name, object? Value)> facts)
    {
        for (var i = 0; i < _facts.Length; i++)
        {
            _facts[i].SceneObject.SetActive(i < facts.Count);
            if (i < facts.Count)
                _facts[i].BindData(facts[i].Name, facts[i].Value);
        }
    }

    void Show(bool isOpen)
    {
        _contentContainer.SetActive(isOpen);
        _foldButtonText.Text = isOpen ? "-" : "+";
    }
}
