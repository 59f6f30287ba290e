using System;
using Vantro.Client.Core;
using Vantro.OrvexServer.Models;

namespace Vantro.Orvex.Inventories;

/// <summary>The grade of a thing, as a number.</summary>
[Serializable]
[NotBuilt]
public class GradeElement
{
    /// <param name="grade">Null hides it.</param>
    public void SetGradeValue(IProgressData grade, ResourceSubtype resourceSubtype)
    {
    }
}
