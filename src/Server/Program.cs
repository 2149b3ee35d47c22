var builder = WebApplication.CreateSlimBuilder(args);
var app = builder.Build();
app.MapGet("/alive", () => "The server answers");
app.Run();
