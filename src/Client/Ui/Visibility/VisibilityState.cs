namespace Vantro.Client.UI;

/// <summary>Whether something can be seen. Show and Hide are the animations between the other two.</summary>
public enum VisibilityState
{
    Unknown, Show, Hide, Hidden, Visible
}
