// Shows a still picture in a window, for the test that looks at it from outside.
using Orrik.Host;
using Velmora.Tests;

GameHost.RunWindow("Still", AppContext.BaseDirectory, args[0], StillPicture.Show);
