using System.Globalization;
using Velmora.Desktop;

// The game writes numbers and dates in one way on every machine.
CultureInfo.CurrentCulture = CultureInfo.DefaultThreadCurrentCulture = CultureInfo.GetCultureInfo("zh-CN");

var settings = Settings.Read(args);
using var server = settings.Server == null ? LocalServer.Start() : null;
Console.WriteLine(settings.Server ?? server!.Address);
