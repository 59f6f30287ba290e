// What stands in this folder alone, which players don't get.
global using Vantro.Client.Automation;
global using Vantro.Orvex.BuildTools;
global using Vantro.Orvex.Officers.QATools;
global using Vantro.TrafficInspector.JSON;
global using Vantro.TrafficInspector.Protobuf;
