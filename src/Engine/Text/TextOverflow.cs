namespace Vantro.Engine.Text;

/// <summary>What happens to text that does not fit into its box.</summary>
public enum TextOverflow
{
    Visible,

    /// <summary>Characters that do not fit are left out whole.</summary>
    Clip,

    /// <summary>Cuts as <see cref="Clip"/> does, with "…" in place of the rest.</summary>
    Ellipsis,
}
