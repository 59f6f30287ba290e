using System;
using System.Collections.Generic;
using System.Linq;
using System.Reflection;
using Vantro.Networking.Core;

namespace Vantro.Client.Core;

/// <summary>The client's classes on both storeys, for all that is found by its type.</summary>
public static class ClientCode
{
    public static readonly Assembly[] Assemblies = [typeof(ClientCode).Assembly, typeof(GSService).Assembly];

    public static IEnumerable<Type> Types => Assemblies.SelectMany(static assembly => assembly.GetTypes());
}
