// Shows a still scene in a window. GameTests starts this program and reads the pixels of the window and sends keys to it.
using Orrik.Host;
using Velmora.Tests;

GameHost.RunWindow("Still", AppContext.BaseDirectory, args[0], StillPicture.Show);
