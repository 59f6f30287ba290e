using System;
using System.Collections.Generic;
using System.Linq;
using System.Reflection;

namespace Vantro.Client.Core;

/// <summary>The client's classes in all its projects, for whatever is found by its type.</summary>
public static class ClientCode
{
    /// <summary>The screens first: no other project may name them.</summary>
    public static readonly Assembly[] Assemblies = [Assembly.Load("Orvex.Client.Screens"), typeof(ClientCode).Assembly, typeof(GSService).Assembly];

    public static IEnumerable<Type> Types => Assemblies.SelectMany(static assembly => assembly.GetTypes());
}
