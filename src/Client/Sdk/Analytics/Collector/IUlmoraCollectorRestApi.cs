using System;
using System.Collections;
using System.Collections.Generic;

namespace Halvane;

/// <summary>The collector of analytics. Both are to be run as routines.</summary>
public interface IUlmoraCollectorRestApi
{
    IEnumerator Register(Dictionary<string, object?> registrationProperties, Action<GenericResponse<RegisterResponse>> onResponse);
    IEnumerator SendBatchEvents(byte[] eventBatch, Action<GenericResponse<Response>> onResponse);
}
