using System.Collections.Generic;

namespace Halvane.Canvas;

/// <summary>An element as it is written.</summary>
public interface IGenericElement
{
    /// <summary>What lies in it; null for what can hold nothing.</summary>
    List<GenericWrapperElement?>? GetElements();

    IRenderable GetRenderable();
}
